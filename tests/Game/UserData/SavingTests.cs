/*
 * Tests of how the player's data reaches the disk and comes back. A test changes the blocks of
 * Player in memory, lets the game run with PlayOn or Host.Step so that the changes are written,
 * then calls StartAgain and checks what was loaded. Others spoil the save file, occupy a path
 * beside it or swap the player instance between those steps. Player, AutoSaveData.Instance and
 * GameLogin.Service are shared by all that runs, so a test that replaces one of them also puts it
 * back.
 */
using System.Text;
using Emberhold.App;
using Emberhold.Pets;
using Emberhold.Profile;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class SavingTests : PlayerTests
{
    [Fact]
    public void What_was_done_is_there_after_a_kill_a_few_seconds_later()
    {
        RewardUtils.AddRewards(
            [
                new(ResourceType.Hero, Legend, 1),
                new(ResourceType.Gear, Sword, 1),
                new(MoneyType.Gold, 500),
                new ResourceDataExtra(FragmentType.Hero, Rare, 7),
            ],
            "test"
        );
        var hero = Player.InventoryUserData.GetHero(Legend)!;
        var sword = Player.InventoryUserData.GearItems[0];
        (hero.Skills[1].Level, sword.IDOwner, sword.MainStat.Value) = (3, Legend, 12.5f);
        hero.EquipGear(EquipmentType.Weapon, sword.ID);
        Player.FormationUserData.UpdateFormationData(FormationType.Campaign, new(Legend));
        Player.BuildingUserData.TavernUserData.HeroSum10.Add(new(FragmentType.Hero, Rare, 50));
        // The summon is added to a list inside the block, and DataChanged then marks the block as
        // changed.
        Player.BuildingUserData.TavernUserData.DataChanged();
        Player.EventUserData.XmasEventUserData.Quest = new() { [4] = new(4) };
        PlayOn();

        // From here on, hero and sword still point at the old objects. That is why hero is fetched
        // again, while of sword only the ID is used, to look the loaded item up.
        StartAgain();

        hero = Player.InventoryUserData.GetHero(Legend)!;
        Assert.Equal((true, 3, sword.ID), (hero.Unlock, hero.Skills[1].Level, hero.Gears[0]));
        Assert.Equal(12.5f, Player.InventoryUserData.GetGearItem(sword.ID)!.MainStat.Value);
        Assert.Equal(
            (500, 7),
            (Player.CurrencyRoamingData.Gold, Player.InventoryUserData.GetNumberShard(Rare, FragmentType.Hero))
        );
        Assert.Equal(Legend, Player.FormationUserData.GetFormationData(FormationType.Campaign).GetLeaderId());
        Assert.Equal(new ResourceDataExtra(FragmentType.Hero, Rare, 50), Player.BuildingUserData.TavernUserData.HeroSum10[0]);
        Assert.Equal(4, Player.EventUserData.XmasEventUserData.Quest[4].ID);

        // What was loaded saves itself again.
        hero.Skills[1].Level = 4;
        // No DataChanged goes with this write or the one to the skill. Objects that came from the
        // disk must have their nested changes noticed just like newly made ones.
        Player.EventUserData.XmasEventUserData.Quest[4].Count = 9;
        PlayOn();
        StartAgain();
        Assert.Equal(
            (4, 9),
            (Player.InventoryUserData.GetHero(Legend)!.Skills[1].Level, Player.EventUserData.XmasEventUserData.Quest[4].Count)
        );
    }

    /// <summary>
    /// A key comes from the type of a block through ISaveRoamingData.KeyOf, so a renamed class can
    /// end up with another key, under which nothing saved is found. The comparison also holds the
    /// order and the number of the blocks.
    /// </summary>
    [Fact]
    public void Blocks_keep_the_names_that_players_have_on_disk() =>
        Assert.Equal(
            [
                "currencyuserdata",
                "settinguserdata",
                "inventoryuserdata",
                "infouserdata",
                "formationuserdata",
                "buildinguserdata",
                "adsuserdata",
                "campaignuserdata",
                "dailyuserdata",
                "shopuserdata",
                "dungeonuserdata",
                "tutorialuserdata",
                "analyticsuserdata",
                "arenauserdata",
                "toweruserdata",
                "eventuserdata",
                "worldbossuserdata",
                "labyrinthuserdata",
                "chooseitemuserdata",
                "skinuserdata",
                "petuserdata",
                "passuserdata",
                "berryuserdata",
            ],
            Player.Blocks.Select(block => block.KeySaveData)
        );

    [Fact]
    public void A_price_and_what_it_bought_reach_the_disk_together()
    {
        string copy = SaveFile + ".copy";
        // Collects the different gold amounts found on disk. Three of them mean that the check has
        // looked at several separate saves and not at one save again and again.
        var seen = new HashSet<int>();
        // Each round gives three blocks the same number. A save that held only some of them would
        // show different numbers in one file, such as gold 40 beside experience 39.
        for (int i = 1; seen.Count < 3; i++)
        {
            (Player.CurrencyRoamingData.Gold, Player.InfoUserData.PlayerExp, Player.BerryUserData.DictEpic[0]) = (i, i, i);
            Player.BerryUserData.DataChanged();
            Host.Step();
            if (i % 20 > 0)
                continue;
            // The disk is real: give it the time that the game has gone ahead.
            Thread.Sleep(1);
            // Until the first save has been written there is no file to copy, and the loop just
            // plays on.
            try
            {
                File.Copy(SaveFile, copy, overwrite: true);
            }
            catch (FileNotFoundException)
            {
                continue;
            }
            // The copy is opened instead of the live file, so the game can go on writing while the
            // test reads.
            using var store = new SaveStore(copy, "password");
            // Reads one block straight from the store, without touching Player. A block that is
            // not stored counts as 0, which is also what the three amounts share before their
            // first save.
            int Saved<T>(Func<T, int> amount)
                where T : ISaveRoamingData =>
                store.Read(ISaveRoamingData.KeyOf(typeof(T))) is { } text ? amount((T)SavedJson.Read(typeof(T), text)!) : 0;
            // Nothing is removed from the set and the saved amount only grows, so seen.Last() is
            // the gold just read, even if the same save was read before.
            seen.Add(Saved<CurrencyUserData>(data => data.Gold));
            Assert.Equal(seen.Last(), Saved<InfoUserData>(data => data.PlayerExp));
            Assert.Equal(seen.Last(), Saved<BerryUserData>(data => data.DictEpic[0]));
        }
    }

    [Fact]
    public void Leaving_the_game_loses_nothing()
    {
        Player.CurrencyRoamingData.Gold = 1;
        // No time passes between the change and the end, so quitting itself has to write what is
        // still waiting.
        MainLoop.Quit();
        StartAgain();
        Assert.Equal(1, Player.CurrencyRoamingData.Gold);
    }

    [Fact]
    public void What_has_just_been_done_is_there_when_the_save_is_read_again()
    {
        Player.CurrencyRoamingData.AddMoney(MoneyType.Gem, 7, "test");
        // Loading replaces the data in memory. The seven gems have had no time to be saved, so
        // they survive only if waiting changes are written before the read.
        BaseUserData.LoadAndSetData();
        Assert.Equal(7, Player.CurrencyRoamingData.Gem);
    }

    [Fact]
    public void A_damaged_block_costs_only_its_last_change_and_is_reported()
    {
        (Player.CurrencyRoamingData.Gold, Player.InfoUserData.UserName) = (1, "Ada");
        PlayOn();
        Player.CurrencyRoamingData.Gold = 2;
        PlayOn();
        // Two saves have been made by now, with gold 1 and gold 2. Spoiling the newer one must
        // bring back the 1, while the name in its own block stays untouched.
        Damage("currencyuserdata ");

        StartAgain();
        Assert.Equal((1, "Ada"), (Player.CurrencyRoamingData.Gold, Player.InfoUserData.UserName));
        Assert.Equal([new SaveDamage("currencyuserdata", IsRestored: true)], Player.Damage);
    }

    /// <summary>
    /// The first two texts are no JSON object, so the whole block falls back to its defaults and is
    /// reported. In the third only the entry "0" has the wrong type: gold stays 0, the 5 under "1"
    /// still arrives as gems, the unknown "200" is passed over, and no damage is reported.
    /// </summary>
    [Theory]
    [InlineData("no json", 0)]
    [InlineData("[]", 0)]
    [InlineData("""{"0":"much","1":5,"200":{}}""", 5)]
    public void A_block_of_another_version_starts_the_game_all_the_same(string text, int gems)
    {
        Player.InfoUserData.UserName = "Ada";
        PlayOn();
        // Written past the block and committed by hand, because the block itself would only ever
        // write text in its own form.
        AutoSaveData.Instance.Store!.Write("currencyuserdata", text);
        AutoSaveData.Instance.Store.Commit();

        StartAgain();
        Assert.Equal(
            (0, gems, "Ada"),
            (Player.CurrencyRoamingData.Gold, Player.CurrencyRoamingData.Gem, Player.InfoUserData.UserName)
        );
        Assert.Equal(text[0] != '{', Player.Damage.Exists(damage => damage.Key == "currencyuserdata"));
    }

    [Fact]
    public void A_disk_that_takes_nothing_is_told_once_and_costs_nothing()
    {
        var told = new List<string?>();
        // Gets one message when saving starts to fail and a second one when it works again, hence
        // the counts of 1 and 2 below.
        AutoSaveData.Instance.Troubled += told.Add;
        PlayOn();
        // A directory in this place keeps a file of the same name from being created, which makes
        // saving fail on any platform without touching permissions.
        string obstacle = Directory.CreateDirectory(SaveFile + ".new").FullName;
        Player.CurrencyRoamingData.Gold = 38;
        Host.Run(() => Wait.Until(() => told.Count > 0));
        Player.CurrencyRoamingData.Gold = 39;
        // More attempts fail; the player has heard it.
        MainLoop.Pause(true);
        Host.Run(1);
        Assert.NotNull(Assert.Single(told));

        // Whoever closes the game is asked first, and may go then.
        Assert.False(ExitGameModal.MayQuit());
        Host.Run(2);
        Assert.IsType<ExitGameModal>(Navigator.Main.TopModal);
        Assert.True(ExitGameModal.MayQuit());

        Directory.Delete(obstacle);
        PlayOn();
        Host.Step();
        // UnsavedFor is null once nothing waits any more, and then MayQuit agrees without asking.
        Assert.Equal((2, true, null), (told.Count, ExitGameModal.MayQuit(), AutoSaveData.Instance.UnsavedFor));
        StartAgain();
        Assert.Equal(39, Player.CurrencyRoamingData.Gold);
    }

    [Fact]
    public void A_tree_that_was_counted_in_its_order_stays_felled()
    {
        var campaign = Player.CampaignUserData;
        // Claim 2 is a position: it counts to the second object of the list below, the pine, and
        // becomes its number 2014. Claim 3007 already is the number of the ore and stays. The
        // second visit must leave 2014 alone, since renumbering runs again on its own result.
        campaign.ClaimResourceObject(1, 1, DifficultType.Normal, [2, 3007]);
        for (int visit = 0; visit < 2; visit++)
            campaign.RenumberClaims(
                campaign.GetListObjInteractableClear(1, 1, DifficultType.Normal),
                [new("oak", default, 1, 2001), new("pine", default, 1, 2014), new("ore", default, 1, 3007)]
            );
        Assert.Equal([2014, 3007], campaign.GetListObjInteractableClear(1, 1, DifficultType.Normal));
    }

    [Fact]
    public void A_new_player_has_two_heroes_and_a_veteran_keeps_the_best_of_doubles()
    {
        Player.Complete();
        var team = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        // The 0 is an empty place. The leader is the first hero although he stands in the second
        // place, so the leader does not follow from the order.
        Assert.Equal([Rare, ConfigStatic.FIRST_HERO_ID, 0], team.TeamHeroes);
        Assert.Equal(
            (ConfigStatic.FIRST_HERO_ID, 2, false),
            (team.GetLeaderId(), Player.InventoryUserData.GetNumberHeroUnlock(), Player.InventoryUserData.IsUnlockedHero(Legend))
        );

        Player.InventoryUserData.HeroItems.Add(new(Legend, RarityType.Legendary) { Unlock = true, Level = 90 });
        team.SetTeamHero(0, Legend);
        // Complete also runs on data that is already filled. It must keep the level 90 and must
        // not put a starting hero back into place 0.
        Player.Complete();
        Assert.Equal(
            (3, 90, Legend),
            (Player.InventoryUserData.HeroItems.Count, Player.InventoryUserData.GetHero(Legend)!.Level, team.TeamHeroes[0])
        );
    }

    [Fact]
    public void Who_was_lost_with_a_damaged_save_leaves_the_teams()
    {
        Player.Complete();
        var (road, ring) = (Team(FormationType.Campaign), Team(FormationType.ArenaAttack));
        // None of the legend, the eidolon and the pet is owned, as after a loss. The next Complete
        // sets their places to 0 without moving Rare forward, and hands him the lead.
        road.SetTeam([Legend, Rare], [Eidolon], [Pet]);
        ring.SetTeam([Legend], [], []);
        Player.Complete();
        Assert.Equal((Rare, 0, 0, 0), (road.GetLeaderId(), road.TeamHeroes[0], road.EidolonIds[0], road.PetIds[0]));
        Assert.Equal(0, ring.GetNumberHeroInTeam());

        static FormationData Team(FormationType type) => Player.FormationUserData.GetFormationData(type);
    }

    [Fact]
    public void The_town_calls_a_new_player_by_one_name_until_there_is_another()
    {
        // No name is set here, so the one that was given at the start has to be saved too, or a
        // restart could bring another.
        string name = Player.InfoUserData.UserName;
        PlayOn();
        StartAgain();
        Assert.Equal((name, ""), (Player.InfoUserData.UserName, ChangeUsernameModal.Check(name)));
    }

    [Fact]
    public async Task An_identity_that_a_crash_left_empty_is_made_anew_and_the_players_name_stays()
    {
        string file = SaveFile + ".identity";
        File.WriteAllText(file, "\0\0\0\0");
        string id = (await new LocalSignIn(file).SignIn())!.Value.PlayerId;
        // The second sign-in reads the same file with a new object. Equal ids show that the new
        // identity was written back and not just made up for one call.
        Assert.Equal((32, id), (id.Length, (await new LocalSignIn(file).SignIn())!.Value.PlayerId));

        Player.InfoUserData.UserName = "Ada";
        PlayOn();
        StartAgain();
        // The service offers the name "device-7", which must not replace the name that the player
        // has chosen.
        GameLogin.Service = new Stranger();
        Assert.True(await GameLogin.CheckLoginAsync());
        Assert.Equal("Ada", Player.InfoUserData.UserName);
        GameLogin.Service = null;
    }

    private sealed class Stranger : IGameSignIn
    {
        public Task<(string PlayerId, string Name)?> SignIn() => Task.FromResult<(string, string)?>(("1", "device-7"));
    }

    [Fact]
    public void Another_players_data_never_reaches_the_disk()
    {
        Player.CurrencyRoamingData.Gold = 5;
        var (own, other) = (Player, BaseUserData.ParseDataJson(Player.GetDataJson())!);
        other.CurrencyRoamingData.Gold = 1;
        // The gold of 5 has to be saved although no time passes before the switch. What changes
        // while the other player is shown stays off the disk: neither the 2 of the other nor the 3
        // written to the own object, even after that one is back in place.
        BaseUserData.SetInstance(other, isOwn: false);
        other.CurrencyRoamingData.Gold = 2;
        own.CurrencyRoamingData.Gold = 3;
        PlayOn();
        BaseUserData.SetInstance(own);
        PlayOn();
        StartAgain();
        Assert.Equal(5, Player.CurrencyRoamingData.Gold);
    }

    [Fact]
    public void A_backup_holds_everything_and_becomes_the_players_own()
    {
        RewardUtils.AddRewards([new(ResourceType.Hero, Legend, 1), new(MoneyType.Gold, 500)], "test");
        string json = Player.GetDataJson();
        BaseUserData.ClearData();
        Assert.Equal(0, Player.CurrencyRoamingData.Gold);
        // Without its last five characters the JSON is never closed. Such a text gives null
        // instead of a half-filled player.
        Assert.Null(BaseUserData.ParseDataJson(json[..^5]));

        BaseUserData.SetInstance(BaseUserData.ParseDataJson(json)!);
        // Forces the save, so that the restored data is on disk before the restart. Comparing the
        // whole JSON afterwards shows that nothing is lost on the way there and back.
        Player.SaveData(forceSave: true);
        StartAgain();
        Assert.Equal((500, true), (Player.CurrencyRoamingData.Gold, Player.InventoryUserData.IsUnlockedHero(Legend)));
        Assert.Equal(json, Player.GetDataJson());
    }

    /// <summary>
    /// Changes one byte, 50 bytes behind the first place where the text occurs. Latin1 turns each
    /// byte into one character, so a position in the string is also one in the file: a match at 100
    /// with 17 characters leads to byte 167. An 'A' becomes 'B' and everything else 'A', so the
    /// byte always differs.
    /// </summary>
    private void Damage(string after)
    {
        byte[] bytes = File.ReadAllBytes(SaveFile);
        int at = Encoding.Latin1.GetString(bytes).IndexOf(after, StringComparison.Ordinal) + after.Length + 50;
        bytes[at] = (byte)(bytes[at] == 'A' ? 'B' : 'A');
        File.WriteAllBytes(SaveFile, bytes);
    }
}
