/*
 * Sets trees and chests before heroes on a Field and checks who takes what, and when. The
 * constructor starts a running campaign for each test; a test that needs another state changes it
 * before it acts. Tree and Woodcutter build the two sides, and the host's run lets them find each
 * other. What is won in battle is read from Battle.RewardDrops, in town from the player's own
 * gold.
 */
using System.Numerics;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Field;
using Emberhold.Units.Heroes;

namespace Emberhold.Tests;

/// <summary>Heroes at trees, and the team at a chest.</summary>
public sealed class FieldObjectTests : IDisposable
{
    private readonly Field field = new();

    /// <summary>
    /// Battle is static and may still hold the state of another test, so each one begins by taking
    /// a new campaign.
    /// </summary>
    public FieldObjectTests()
    {
        Battle.Take(new(ModeType.Campaign));
        Battle.GameState = GameState.Playing;
    }

    public void Dispose() => field.Dispose();

    [Fact]
    public void An_idle_hero_fells_the_tree_beside_him_and_its_wood_comes_with_its_claim()
    {
        List<object?> claims = [];
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.CutTree,
            id =>
            {
                // Checked inside the listener because the order matters: the wood must already lie
                // among the drops when the claim is told.
                Assert.Single(Battle.RewardDrops);
                claims.Add(id);
            },
            new()
        );
        var tree = Tree(new(2, 0), hits: 3);
        var hero = Woodcutter(default);
        field.Host.Run(1);
        Assert.Same(tree, hero.TargetResources);
        Assert.False(hero.CanRally);
        field.Host.Run(8);
        Assert.True(tree.IsSpent);
        // The claim carries 5, the second number that Tree gives its model, and not the uid 99.
        Assert.Equal([5], claims);
        Assert.Null(hero.TargetResources);
        // One more blow on a spent tree must not pay again, so there is still a single drop.
        tree.GetHit();
        Assert.Single(Battle.RewardDrops);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Gathering_gives_way_to_fights_and_steps(bool isFight)
    {
        // So many hits are needed that the tree outlasts the test; a felled tree would also leave
        // the hero without a target.
        Tree(new(1, 0), hits: 90);
        var hero = Woodcutter(default);
        field.Host.Run(1);
        Assert.NotNull(hero.TargetResources);
        if (isFight)
            hero.SetCurrentTarget(field.Enemy(new(1, 0)));
        else
            hero.SetMoveDirection(Vector2.UnitX);
        field.Host.Run(0.1f);
        Assert.Null(hero.TargetResources);
        // Takes back both kinds of interruption, whichever was used, after which he must return to
        // gathering by himself.
        hero.SetCurrentTarget(null);
        hero.StopMove();
        field.Host.Run(1);
        Assert.NotNull(hero.TargetResources);
    }

    /// <summary>He would turn back as soon as he is there.</summary>
    [Fact]
    public void Whoever_is_sent_away_leaves_his_tree_for_good()
    {
        Tree(new(1, 0), hits: 90);
        var hero = Woodcutter(default);
        field.Host.Run(1);
        Assert.NotNull(hero.TargetResources);
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(new(5, 0), TeamFocus.Ally));
        field.Host.Run(4);
        // At a speed of 3 the way to 5 takes less than two of the four seconds, which leaves him
        // time to turn back if he had kept the tree in mind.
        Assert.Equal(5, hero.PosWorld.X, 0.1f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void On_its_own_a_team_only_leaves_its_way_for_trees_that_a_star_asks_for(bool isAskedFor)
    {
        Battle.IsAutoBattle = true;
        // The star is the only difference between the two cases. The tree stands 5 away, so going
        // there means leaving the way.
        Battle.ConditionStars = isAskedFor ? [new(ConditionStarCampaign.CutTree, 1)] : [];
        var tree = Tree(new(5, 0), hits: 90);
        var hero = Woodcutter(default);
        Team.AddHero(TeamType.Ally, hero);
        field.Host.Run(0.5f);
        Assert.Equal(isAskedFor ? tree : null, hero.TargetResources);
    }

    [Fact]
    public void A_chest_opens_for_those_who_stay()
    {
        int opened = 0;
        var chest = FieldObjects.Instance.PutChest(
            Scene.Root,
            new(5, 0),
            [new(1, new(MoneyType.Gold, 7)), new(0, new(MoneyType.Gem, 7))],
            _ => opened++
        );
        // Moves the team's place, not a single hero, and lets it stay there for the given time.
        void Stay(float x, float seconds)
        {
            Team.CalculatePositionsAtTarget(new(x, 0));
            field.Host.Run(seconds);
        }
        Stay(4, 1.5f);
        Stay(0, 0.1f);
        Stay(4, 1.5f);
        // Twice 1.5 seconds near the chest do not open it, as the short absence starts the count
        // afresh. One more second makes 2.5 without a break, and that is enough.
        Assert.False(chest.IsOpen);
        Stay(4, 1);
        Assert.True(chest.IsOpen);
        // Two rewards went in and one came out: the entry that begins with 0 yields nothing.
        Assert.Equal([7], Battle.RewardDrops.Select(reward => reward.ResourceNumber));
        Stay(4, 3);
        Assert.Equal(1, opened);
    }

    /// <summary>All that was taken has been paid by then.</summary>
    [Fact]
    public void When_a_fight_is_decided_there_is_nothing_more_to_take()
    {
        var tree = Tree(default, hits: 1);
        var chest = FieldObjects.Instance.PutChest(Scene.Root, default, [], null);
        Battle.GameState = GameState.EndGame;
        // This single hit would fell the tree in a running battle. After the end it does not
        // count, nor does standing on the chest for 3 seconds.
        tree.GetHit();
        field.Host.Run(3);
        Assert.Equal((false, false), (tree.IsSpent, chest.IsOpen));
    }

    [Fact]
    public void In_town_a_chest_pays_whoever_walks_there_once_and_for_good()
    {
        const int number = 2005;
        // Replaces the campaign from the constructor, as the chest in town belongs to no battle.
        Battle.Take(new(ModeType.None));
        var (player, walker) = (Player, new Vector2(9, 0));
        ChestConfigItem row = new()
        {
            TimeClaimTrigger = 1,
            RangeDetect = 2,
            Rewards = [new(1, new(MoneyType.Gold, 7))],
        };
        // The chest asks for the walker's place through a function, so changing the variable later
        // is enough to move him: from 9, outside the range of 2, to the origin.
        var chest = new SceneObject("chest", Scene.Root).Add(
            new ChestObject(new(1, number, 0, TeamType.Chest, row, null), () => walker)
        );
        int before = player.CurrencyRoamingData.Gold;
        field.Host.Run(2);
        Assert.False(chest.IsOpen);
        walker = default;
        field.Host.Run(3);
        Assert.Equal(before + 7, player.CurrencyRoamingData.Gold);
        // The number is noted in the player's data, which is what makes the claim last beyond this
        // chest object.
        Assert.Equal([number], player.CampaignUserData.ChestInTownClaimed);
    }

    private static ObjectInteractable Tree(Vector2 place, int hits)
    {
        ObjectLevelConfigItem row = new()
        {
            DestroyHits = hits,
            DistanceAttack = 1.2f,
            Rewards = [new(1, new(MoneyType.Wood, 2))],
        };
        return new SceneObject("tree", Scene.Root) { Position = place }.Add(
            new ObjectInteractable(new(99, 5, 0, TeamType.Wood, row))
        );
    }

    /// <summary>
    /// Built by hand and not by Field.Place, which makes a plain Character and no Hero. The body is
    /// needed because Walker moves by physics, and the object stays off until the model is built
    /// in.
    /// </summary>
    private HeroModel Woodcutter(Vector2 place)
    {
        var thing = new SceneObject("hero", Scene.Root);
        thing.SetActive(false);
        thing.Add<SolidBody>();
        var unit = thing.Add(new Hero { BehaviorTypes = [.. Field.Walker, CharacterBehaviorType.DetectResources] });
        HeroModel model = new(1, 1, 0, TeamType.Ally, new(1, Field.Sheet()));
        unit.Build(model, place);
        thing.SetActive(true);
        return model;
    }
}
