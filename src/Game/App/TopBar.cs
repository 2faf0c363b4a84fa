using Emberhold.Config;
using Emberhold.Profile;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.App;

/// <summary>The player's strip: face, name, level and Renown, settings, and what is held. Views that have one also <see cref="Watch"/>.</summary>
public sealed class TopBar : Row
{
    public TopBar(params MoneyType[] money)
        : base(gap: 8)
    {
        var info = Player.InfoUserData;
        var levels = Tables.GetData<AccountLevelConfig>();
        var row = levels.GetAccountLevelData(info.PlayerLevel);
        // At the last level there is nothing left to reach.
        int goal = levels.GetAccountLevelData(info.PlayerLevel + 1) == null ? 0 : row?.ExpRequire ?? 0;
        Add(
            new UnitCell(PathUtils.GetLook(info.AvatarId), $"{info.PlayerLevel}", size: 104)
                .Click(() => Navigator.Main.LoadModalAsync(ScreenIds.player_info_modal))
                .Named("profile")
        );
        Add(
            new Column(gap: 8)
            {
                Label.Typed(info.UserName, Style.Count),
                // Where little is held, it stays as long as elsewhere.
                new Row { new Bar(info.PlayerExp, goal, height: 20).Grow(), money.Length is 1 or 2 ? new Space() : null },
            }.Grow()
        );
        foreach (var type in money.Length > 0 ? money : [MoneyType.Bread, MoneyType.Gold, MoneyType.Gem])
        {
            var (icon, held, most) = Items.Held(type, type == MoneyType.Bread ? row?.StaminaMax ?? 0 : 0);
            var counter = new Counter(icon, held, most).Named($"{type}");
            Add(
                type switch
                {
                    MoneyType.Gem => counter.Click(() => ShopModal.Open(ShopModal.BundlesTab, "ads")),
                    MoneyType.Bread => counter.Click(() =>
                        PopupUtils.ShowItemDetailCommon(new(type, Player.CurrencyRoamingData.Bread), showLocation: true)
                    ),
                    _ => counter,
                }
            );
        }
        Add(new RoundButton("settings", size: 72).Named("settings").Click(() => SettingsModal.Open(isInGame: true)));
    }

    /// <summary>Shows at once what changes on the view's strip.</summary>
    public static void Watch(View view)
    {
        view.RefreshOn<ChangeMoneyMessage>();
        view.RefreshOn<ChangeUserNameMessage>();
        view.RefreshOn<ChangeAvatarMessage>();
        view.RefreshOn(EventDispatcherIDs.UpdatePlayerExp, EventDispatcherIDs.RestoreDataComplete);
    }
}
