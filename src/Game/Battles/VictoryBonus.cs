using Emberhold.Config;
using Emberhold.Profile;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Battles;

/// <summary>What a win brings besides its own rewards: a new level, finished main quests. All of it is told in the victory window.</summary>
internal sealed record VictoryBonus(string Icon, string Name, string Text, List<ResourceDataExtra> Gifts)
{
    /// <summary>Gives what is due.</summary>
    public static VictoryBonus[] Take()
    {
        List<VictoryBonus> all = [];
        if (QuestManager.Instance.GetQuest<MainQuestContainer>() is { } chain)
        {
            List<ResourceDataExtra> given = [];
            List<string> done = [];
            AccountLevelUpModal.AreLevelsTold = true;
            try
            {
                while (chain.Current is { IsCanReceive: true } quest)
                {
                    done.Add(QuestGuide.Title(quest, QuestContainerIds.MainQuest));
                    given.AddRange(chain.ClaimCurrent());
                }
            }
            finally
            {
                AccountLevelUpModal.AreLevelsTold = false;
            }
            if (done.Count > 0)
                all.Add(new("quest", "popup/title_main_quest_done", string.Join('\n', done), RewardUtils.CompactGift(given)));
        }
        if (RewardUtils.GrantOwed() is { Count: > 0 } gifts)
            all.Insert(0, new("account-level", "popup/title_levelup", Opened(Player.InfoUserData), gifts));
        return [.. all];
    }

    /// <summary>The new level, and houses that can be built from now on, as many as find room.</summary>
    private static string Opened(InfoUserData info) =>
        Texts.List(
            BuildingManager
                .OpensAt(info.LevelTold + 1, info.PlayerLevel)
                .Where(one => one.FeatureUnlockType == FeatureUnlockType.UnlockBuilding)
                .Take(1)
                .Select(one => LocalizeUtils.GetNameBuilding((TypeBuilding)(int)one.ValueNew))
                .Prepend(LocalizeUtils.GetFormattedText("gameplay/level_x", info.PlayerLevel))
        );

    public Widget Row() =>
        new Row(Frame.Well, gap: 16)
        {
            new Icon(Icon, 84),
            new Column(gap: 0) { new Label(Name, Style.Count, Tint.Gold), new Label(Text, Style.Value) }.Grow(),
            Gifts.Take(5).Select(gift => Items.Cell(gift, 96)),
        };
}
