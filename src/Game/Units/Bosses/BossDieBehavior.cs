using Emberhold.Config;
using Emberhold.Units.Behaviors;

namespace Emberhold.Units.Bosses;

/// <summary>A boss of many levels doesn't die: it gets up again one level stronger. Only the last level keeps it down.</summary>
[Serves(CharacterBehaviorType.Die, For = typeof(Boss))]
public sealed class BossDieBehavior : CharacterDieBehavior
{
    protected override void OnDeath(Blow blow)
    {
        int id = OwnerModel.UnitId,
            level = OwnerModel.Level;
        var next = Tables
            .GetBossStats(OwnerModel.SkinId > 0 ? Utils.GetSkinFullId(id, OwnerModel.SkinId) : id)
            ?.GetLevelInfo(level + 1);
        if (next == null)
            OwnerModel.SetUntargetable(true);
        else
        {
            OwnerModel.InitNewData(new BossLevelModel(++level, new(next)));
            OwnerModel.ReviveCharacter(1);
        }
        MessageManager.Instance.PublisherGlobal(
            new BossHealthBarChangeMessage(id, next == null ? 0 : OwnerModel.CurrentHp, OwnerModel.MaxHp, OwnerModel.SkinId)
        );
        MessageManager.Instance.PublisherGlobal(new WorldBossDeathMessage(id, level, next == null));
    }
}
