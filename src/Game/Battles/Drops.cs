using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Units;

namespace Emberhold.Battles;

/// <summary>What the field gives: it is the player's at once, and is seen to jump out of its source, lie there and rise.</summary>
public static class Drops
{
    /// <summary>An enemy died.</summary>
    public static void Fall(EnemyModel enemy)
    {
        if (Battle.IsInMapIdle)
        {
            Pretend(enemy);
            return;
        }
        Battle.RewardDrops.AddRange(enemy.Rewards);
        if (Battle.GameState != GameState.Playing)
            return;
        foreach (var reward in enemy.Rewards)
        {
            PlaySound(reward);
            Throw(reward, enemy.PosWorld);
        }
    }

    /// <summary>Something was felled or broken.</summary>
    public static void Collect(ResourceData reward, Vector2 from, float delay = 0)
    {
        Battle.RewardDrops.Add(reward);
        if (!Battle.IsInMapIdle)
            PlaySound(reward);
        Throw(reward, from, delay);
    }

    /// <summary>Only shows it.</summary>
    public static void Throw(ResourceData reward, Vector2 from, float delay = 0) =>
        Add(reward, from, delay, place =>
            DamageFloatingTextController.Instance?.Show(NumberKind.Bonus, reward.ResourceNumber, place)
        );

    /// <summary>At home enemies drop what the idle team earns anyway: the home screen lets some of it fly to its chest.</summary>
    private static void Pretend(EnemyModel enemy)
    {
        var campaign = Player.CampaignUserData;
        int level = campaign.IdleCampaignUserData.GetLevel(campaign.Difficult);
        if (Tables.GetIdleRewardConfig(campaign.Difficult).GetLevel(level)?.Rewards is not { Length: > 0 } rewards)
            return;
        var earned = GameRandom.Looks.Pick(rewards);
        ResourceData reward = new(earned.ResourceType, earned.ResourceId, 0);
        Add(reward, enemy.PosWorld, 0, place =>
            MessageManager.Instance.PublisherGlobal(new CollectResourceIdleFxMessage(GameRandom.Looks.Int(1, 6), reward, place))
        );
    }

    private static void Add(ResourceData reward, Vector2 from, float delay, Action<Vector2> gone) =>
        new SceneObject("drop", Scene.Root) { Position = from }.Add(new DroppedItem(PathUtils.GetIcon(reward), delay, gone));

    private static void PlaySound(ResourceData reward)
    {
        if (reward.ResourceType != ResourceType.Money)
            return;
        SoundManager.PlaySound(
            reward.MoneyType switch
            {
                MoneyType.Gold => SoundType.Gold,
                MoneyType.Gem => SoundType.Gem,
                MoneyType.Wood => SoundType.Wood,
                _ => SoundType.None,
            }
        );
    }
}
