using Emberhold.Content.Config;
using Emberhold.Qa;
using Emberhold.Shared;

namespace Emberhold.Tools;

/// <summary>
/// Opens any battle as if its mode's screens had led there: "Battle/campaign-1-1 --with 1009,3005,3018 --with
/// 40 --with 9903,9907 --with 9807" says who fights, at which level, and with which eidolons and pets. 3020001
/// is hero 3020 in her first outfit. They fight by themselves; a tap on their button leaves it to the stick.
/// </summary>
public static class BattleStage
{
    public const string Prefix = "Battle/";

    public static async Task Open(string name, IReadOnlyList<string> with)
    {
        int[] Ids(int at, params int[] otherwise) =>
            with.Count > at ? [.. with[at].Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)] : otherwise;
        DefaultTables.Open();
        LocalizeUtils.Open();
        await Tables.LoadAll();
        new SceneObject(nameof(ScreenNavigator), Scene.Root).Add<ScreenNavigator>();
        Player.Complete();
        Player.TutorialUserData.SkipAllTutorial = true;
        TestGrants.UnlockAllMap();
        int[] worn = Ids(0, 2009, 3005, 3018, 3016, 1009),
            heroes = [.. worn.Select(id => Utils.IsSkinId(id) ? id / 1000 : id)];
        TestBattles.MakeTeams(heroes, Ids(1, 60)[0], Ids(2, 9903, 9907), Ids(3));
        // All that they can do is to be seen, however young they are.
        var bag = Player.InventoryUserData;
        foreach (
            var skill in bag
                .EidolonItems.SelectMany(eidolon => eidolon.Skills)
                .Concat(heroes.SelectMany(id => bag.GetHero(id)?.Skills ?? []))
        )
            if (skill.Level == 0)
                skill.Level = 1;
        foreach (int id in worn.Where(Utils.IsSkinId))
            bag.GetHero(id / 1000)!.SkinId = id % 1000;
        await Navigator.Main.LoadScreenAsync("Screens/gallery");
        string screen = TestBattles.Prepare(name);
        // As if it had never been won: what is only seen once is seen.
        var campaign = Player.CampaignUserData;
        if (Battle.ModeType == ModeType.Campaign)
            campaign.CampaignClearInfo.Remove(campaign.CalculateMapKey(Battle.MapId, Battle.StageId, Battle.DifficultType));
        await Navigator.Main.LoadScreenAsync(screen, animate: false);
        // Where two teams meet by themselves, the other one would follow the player's leader.
        Battle.IsAutoBattle = !Battle.ModeCanAutoPlay;
    }
}
