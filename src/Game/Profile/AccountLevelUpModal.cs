/*
 * Shows the window for a rise of the account level and hands over the rewards owed for it. Show
 * decides whether the window may open; the constructor then grants what is owed, and Beat decides
 * how much of the picture is there. A further rise while the window stands reaches the listener,
 * which adds the new gifts and redraws. The level it counts from stays fixed, so one window can
 * span several levels.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>The account has risen: one moment for all levels at once, what they bring, and what they open.</summary>
[View(ScreenIds.levelup_modal)]
public sealed class AccountLevelUpModal : GreatMoment
{
    private const float Ground = 560;
    private const int MostOpened = 4;

    private readonly string hero = HeroCards.LookOfLeader(FormationType.Campaign);

    /// <summary>
    /// With LevelTold at 5 and the player at 8, the window counts from 5 to 8. A LevelTold of 0
    /// says nothing, so the level just below the current one is taken: 8 gives 7.
    /// </summary>
    private readonly int before =
        Player.InfoUserData.LevelTold > 0 ? Player.InfoUserData.LevelTold : Player.InfoUserData.PlayerLevel - 1;
    private List<ResourceDataExtra> gifts = [];
    private Widget? level,
        figure;
    private Widget[] cells = [];

    public AccountLevelUpModal()
        : base(0.7f, 1.1f)
    {
        Take();
        // What pays experience in several steps raises the next level while the window stands.
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.AccLevelUp,
            () =>
            {
                Take();
                Refresh();
            },
            Lifetime
        );
    }

    /// <summary>Somebody else tells of new levels just now, and gives what they bring.</summary>
    internal static bool AreLevelsTold { get; set; }

    /// <summary>Comes by itself, but never into a fight: the victory tells it. One that is open goes on with the new level.</summary>
    internal static void Show()
    {
        var screens = Navigator.Main;
        // An open window is left alone, as its listener takes in the new level. In battle it opens
        // only while the screens are already opening a modal.
        if (
            !AreLevelsTold
            && Player.InfoUserData.OwedRewards.Count > 0
            && (!DirectionGoTo.IsInBattle || screens.IsOpeningAModal)
            && !screens.Modals.OfType<AccountLevelUpModal>().Any()
        )
            screens.LoadModalAsync(ScreenIds.levelup_modal).Forget();
    }

    protected override string Title => "popup/title_levelup";

    protected override Widget Setting =>
        new Stack
        {
            Scenery.Living("podium"),
            Beat == 0 ? null : Rays(Tint.Gold, Ground + 340),
            new Figure(hero, Beat == 1 ? "victory" : "idle").Size(760, 720).At(Place.Bottom, 0, -Ground).As(out figure),
        };

    protected override Widget Crown =>
        new Row(Frame.Plate, gap: 14)
        {
            new Icon("account-level", 72),
            new Label("gameplay/level", Style.Title),
            new Label($"{before}", Style.Title),
            Beat == 0 ? null : new Icon("next", 48),
            Beat == 0 ? null : new Label($"{Player.InfoUserData.PlayerLevel}", Style.Title, Tint.Good),
        }
            .At(Place.Centre)
            .As(out level);

    protected override IEnumerable<Widget?> Gains
    {
        get
        {
            // Kept in a field so that Began can move the very cells that were built.
            cells = [.. gifts.Select(gift => Items.Cell(gift, 150))];
            yield return new Row(gap: 20, centred: true) { cells };
            // The range begins one above the old level: from 5 to 8 it asks for 6 to 8, and at
            // most four lines are shown.
            yield return new Column(Frame.Well, gap: 12)
            {
                Room(),
                BuildingManager.OpensAt(before + 1, Player.InfoUserData.PlayerLevel).Take(MostOpened).Select(FeatureLooks.Line),
            };
        }
    }

    /// <summary>Each level makes the bread bin larger.</summary>
    private Row Room()
    {
        int Bread(int level) => Tables.GetData<AccountLevelConfig>().GetAccountLevelData(level)?.StaminaMax ?? 0;
        return new()
        {
            new Icon(PathUtils.GetIconConsumable(MoneyType.Bread), 56),
            new Label(LocalizeUtils.GetNameConsumable(MoneyType.Bread)).Grow(),
            new Label(Bread(before), Style.Value),
            new Icon("next", 36),
            new Label(Bread(Player.InfoUserData.PlayerLevel), Style.Value, Tint.Good),
        };
    }

    /// <summary>
    /// Earlier gifts go in again with the new ones, so a rise in mid-window adds to the list
    /// instead of replacing it.
    /// </summary>
    private void Take() => gifts = RewardUtils.CompactGift([.. gifts, .. RewardUtils.GrantOwed()]);

    protected override void Began()
    {
        // Both are set by building the widgets, and the effects below need them as anchors.
        if (level == null || figure == null)
            return;
        if (Beat == 1)
        {
            SoundManager.PlaySound(SoundType.AccLevelUp);
            level.Pop();
            Effects.Play("ui-upgrade", level);
            Effects.Play("ui-confetti", figure, scale: 2.4f);
        }
        else if (IsTold)
            Motion.Reward(cells, Lifetime);
    }
}
