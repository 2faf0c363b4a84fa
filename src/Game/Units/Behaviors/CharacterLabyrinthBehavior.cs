using Emberhold.Modes.Labyrinth;
using Emberhold.Units.States;

namespace Emberhold.Units.Behaviors;

/// <summary>
/// Carries a hero from room to room of the labyrinth: with what he
/// has lost and used up, safe between a cleared room and the next.
/// </summary>
[Serves(CharacterBehaviorType.Labyrinth)]
public class CharacterLabyrinthBehavior : CharacterBehavior
{
    private IStatusEffect? immortal,
        immune;

    private bool IsActive => Battle.Mode.HasRooms && OwnerModel.TeamType == TeamType.Ally;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        if (!IsActive)
            return true;
        new Passives(OwnerModel, Lifetime).OnFight(StartRoom, ClearRoom);
        // What he has learned raises his health first, so that all of what he saved fits.
        foreach (var buff in LabyrinthBuffManager.GetStatBuffAlly())
            OwnerModel.BuffStat(buff.StatType, buff.ValueBuff, buff.StatModifyType);
        // Called helpers bear the number of their master, and come with their own health.
        if (OwnerModel is HeroModel && Player.LabyrinthUserData.DictCacheHero.TryGetValue(OwnerModel.UnitId, out var state))
            Restore(state).Forget();
        return true;
    }

    /// <summary>None for whoever isn't a hero of the player in the labyrinth.</summary>
    public HeroCacheUserData? CreateSaveUserData() =>
        !IsActive || OwnerModel is not HeroModel
            ? null
            : new()
            {
                HeroId = OwnerModel.UnitId,
                HpCache = OwnerModel.CurrentHp,
                ListSkillCooldown = [.. (Owner.GetListAllSkill() ?? []).Select(skill => skill.MySkillModel!.CurrentCooldown)],
                ExtendData =
                [
                    .. (Owner.GetListAllSkill() ?? []).Where(skill => skill.IsSpent).Select(skill => $"{skill.SkillId}"),
                ],
            };

    private async Task Restore(HeroCacheUserData state)
    {
        OwnerModel.SetCurrentHp(state.HpCache, DamageSource.Labyrinth);
        if (state.ListSkillCooldown.Count == 0)
            return;
        var skills = await Owner.GetListAllSkillAsync();
        foreach (var skill in skills)
            skill.IsSpent = state.ExtendData?.Contains($"{skill.SkillId}") == true;
        Owner.InitSkillCooldownCurrent(state.ListSkillCooldown, !Player.LabyrinthUserData.IsRoomClear);
    }

    private void StartRoom()
    {
        immortal?.Stop();
        immune?.Stop();
        foreach (var skill in Owner.GetListAllSkill() ?? [])
            skill.HandleLabyrinthStartRoom();
    }

    private void ClearRoom()
    {
        // Some get up by that, and are to be as safe as all who stand.
        foreach (var skill in Owner.GetListAllSkill() ?? [])
            skill.HandleLabyrinthClearRoom();
        ActionOnClearRoom();
    }

    protected virtual void ActionOnClearRoom()
    {
        OwnerModel.ClearAllDebuffEffect();
        immortal?.Stop();
        immune?.Stop();
        immortal = OwnerModel.Interactable?.GetAffectStatus(new ImmortalEffectModel(OwnerModel, OwnerModel, -1) { Vfx = "" });
        immune = OwnerModel.Interactable?.GetAffectStatus(new BlockDebuffEffectModel(OwnerModel, OwnerModel, -1) { Vfx = "" });
    }
}
