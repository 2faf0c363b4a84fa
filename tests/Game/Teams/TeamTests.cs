/*
 * Checks that a team survives the trip into bytes and back, and that damaged or inflated ones are
 * tamed or refused. The first test fills a player's records, lets TeamData gather and pack them,
 * and compares the unpacked copy with what was set; then it packs impossible values to see them
 * cut down. The second sends a formation with doubles through a restart. The third writes streams
 * by hand, so that Unpack meets input which Pack would not produce from a player.
 */
using Emberhold.Config;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class TeamTests : PlayerTests
{
    [Fact]
    public void A_team_arrives_as_it_was_sent_and_belongs_to_nobody()
    {
        RewardUtils.AddRewards(
            [
                new(ResourceType.Hero, Legend, 1),
                new(ResourceType.Eidolon, Eidolon, 1),
                new(ResourceType.Pet, Pet, 1),
                new(ResourceType.Gear, Sword, 1),
            ],
            "test"
        );
        var hero = Player.InventoryUserData.GetHero(Legend)!;
        (hero.Level, hero.Skills[2].Level) = (77, 4);
        hero.EquipGear(EquipmentType.Weapon, 1);
        Player.PetUserData.GetPet(Pet)!.EatBerry([(0, RarityType.Epic, 3)]);
        var academy = Player.BuildingUserData.AcademyUserData;
        // Mastery 3 must be known to the table with LevelMax 5. The level 2 set below lies inside
        // that and comes back unchanged, while the million packed later comes back as 5.
        Tables.Set(
            new AcademyBuildingConfig
            {
                MasteryConfigs = [new(1, [new(3, LevelMax: 5, 0, new(StatType.Damage, 1), new(), [], [])])],
            }
        );
        academy.GetClassMastery(0).SetMasteryLevel(3, 2);
        academy.TryAddClassMasteryUserData(0, new() { DictMastery = { [3] = 2 } });
        // Half a second of LifeTime per level, up to level 10. The four levels added below
        // therefore give a TimeExistBuff of 4 * 0.5 = 2.
        Tables.Set(
            new AltarBuildingConfig { MasteryConfigs = [new(1, [new(3, 1, LevelMax: 10, 7, [], new(StatType.LifeTime, 0.5f))])] }
        );
        var altar = Player.BuildingUserData.AltarUserData;
        altar.AddLinkingLevel(990108);
        altar.AddMasteryLevel(3, 4);
        var formation = new FormationData(Legend);
        formation.SetTeamEidolon(0, Eidolon);
        formation.SetTeamPet(0, Pet);
        Player.FormationUserData.UpdateFormationData(FormationType.ArenaDefense, formation);

        byte[] bytes = TeamData.Of(FormationType.ArenaDefense).Pack();
        var team = TeamData.Unpack(bytes);

        var rival = team.FormationData[0];
        Assert.Equal((Legend, 77, 4, null), (rival.HeroId, rival.Level, rival.Skills[2].Level, rival.RoamingData));
        Assert.Equal(
            (Sword, Player.InventoryUserData.GearItems[0].MainStat.Value),
            (rival.GearEquipData[0].FullId, rival.GearEquipData[0].MainStat.Value)
        );
        Assert.Equal((Eidolon, 3), (team.ListEidolons[0].ID, team.ListPets[0].ListAteBerry[0].BerryNumber));
        Assert.Equal((2, 1), (team.DictAcademy[0].GetMasteryLevel(3), team.DictLinking[990108]));
        Assert.Equal((2, 0), (team.TimeExistBuff, team.TimeSummonSummonReducePvp));
        // Unpacking the same bytes twice builds separate heroes, so that a change to one copy
        // can't show up in the other.
        Assert.NotSame(rival, TeamData.Unpack(bytes).FormationData[0]);

        // What nobody can have learned or found counts as much as can be.
        var boast = TeamData.Of(FormationType.ArenaDefense);
        (boast.DictAcademy[0].DictMastery[3], boast.DictMastery[3], boast.DictMastery[99]) = (1_000_000, 1_000_000, 5);
        // The table allows 10 levels of 0.5 at most, so this has to come back as 5.
        boast.TimeExistBuff = 1e6f;
        boast.FormationData[0].GearEquipData[0].MainStat.Value = 1e6f;
        // The same sword is worn twice now, and only one may arrive. Its main stat, set to a
        // million just above, comes back as 20.
        boast.FormationData[0].GearEquipData.Add(boast.FormationData[0].GearEquipData[0]);
        boast.ListPets[0].ListAteBerry.Add(new(BerryType.BerryHpAdd, RarityType.Unique, 1_000_000));
        team = TeamData.Unpack(boast.Pack());
        Assert.Single(team.ListPets[0].ListAteBerry);
        Assert.Equal(
            (5, 10, 1, 5),
            (team.DictAcademy[0].GetMasteryLevel(3), team.DictMastery[3], team.DictMastery.Count, team.TimeExistBuff)
        );
        Assert.Equal(20, Assert.Single(team.FormationData[0].GearEquipData).MainStat.Value);
    }

    [Fact]
    public void A_saved_team_with_somebody_twice_is_mended_and_keeps_its_leader()
    {
        // LeadSlot points at the second Legend, the very one that is emptied to 0. Keeping the
        // leader therefore means that the lead moves to the slot where the first Legend stays.
        FormationData team = new();
        team.SetTeam([Rare, Legend, Legend], [Eidolon, Eidolon], [Pet]);
        team.LeadSlot = 2;
        Player.FormationUserData.UpdateFormationData(FormationType.Tower, team);
        PlayOn();
        StartAgain();

        // Fetched anew, because the object built above holds what was saved and not what was
        // loaded.
        team = Player.FormationUserData.GetFormationData(FormationType.Tower);
        Assert.Equal([Rare, Legend, 0], team.TeamHeroes);
        Assert.Equal([Eidolon, 0], team.EidolonIds);
        Assert.Equal(Legend, team.GetLeaderId());
    }

    [Fact]
    public void What_is_no_team_is_refused()
    {
        // Readable data of the wrong kind, a string where a team belongs, is refused in the same
        // way as bytes that were never compressed.
        Assert.Throws<InvalidDataException>(() =>
            TeamData.Unpack(ConvertUtils.CompressByte(ConvertUtils.ObjectToByteArray("abc")))
        );
        Assert.Throws<InvalidDataException>(() => TeamData.Unpack([1, 2, 3]));
        // A hero with levels out of range doesn't spoil the team: they are cut to 200 and 20. NaN
        // needs care of its own, as comparing it with any bound is false; it becomes 0.
        var giant = new StreamRecord("Data.User.HeroItem")
        {
            { "_heroId", Legend },
            { "_level", int.MaxValue },
            { "_levelPromote", int.MaxValue },
        };
        var one = new StreamRecord("Server.Arena.TeamData")
        {
            { "_formationData", new object?[] { giant } },
            { "_timeExistBuff", float.NaN },
        };
        var tamed = TeamData.Unpack(ConvertUtils.CompressByte(new ObjectStreamWriter().Write(one)));
        Assert.Equal((200, 20, 0f), (tamed.FormationData[0].Level, tamed.FormationData[0].LevelPromote, tamed.TimeExistBuff));
        // The same hero was accepted when alone, so it is the six of them that are refused. The
        // list isn't shortened to fit.
        var crowd = new StreamRecord("Server.Arena.TeamData")
        {
            { "_formationData", Enumerable.Repeat<object?>(giant, 6).ToList() },
        };
        Assert.Throws<InvalidDataException>(() =>
            TeamData.Unpack(ConvertUtils.CompressByte(new ObjectStreamWriter().Write(crowd)))
        );

        // Fields of the wrong type cost only themselves: a number for a list gives an empty list,
        // a word for a number gives 0, and entries that are no pets are left out.
        var odd = new StreamRecord("Server.Arena.TeamData")
        {
            { "_formationData", 5 },
            { "_levelCodex", "much" },
            { "_listPets", new object?[] { "pet", null } },
        };
        var team = TeamData.Unpack(ConvertUtils.CompressByte(new ObjectStreamWriter().Write(odd)));
        Assert.Equal((0, 0, 0), (team.FormationData.Count, team.LevelCodex, team.ListPets.Count));
    }
}
