using Emberhold.Config;
using Emberhold.Units;

namespace Emberhold.Tests.Units;

/// <summary>A field, and the few words in which it is told what heroes do on it.</summary>
public abstract class HeroTrial : IDisposable
{
    private protected readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    protected static T Row<T>(CharacterModel hero, int skill = 0) where T : SkillData => hero.SkillModels![skill].GetSkillData<T>()!;

    protected static void Strike(CharacterModel target, float damage, CharacterModel? by = null, DamageSource source = DamageSource.FromOther, DamageType type = DamageType.DIRECT) =>
        target.Interactable!.GetHit(new() { Damage = damage, DamageType = type, DamageSource = source, Attacker = by });

    protected void Until(Func<bool> isSo, float seconds = 30) => field.Host.Run(() => Wait.Until(isSo), seconds);

    /// <summary>What the hits of the first to fourth skill say they come from.</summary>
    protected static DamageSource From(int skill) => (DamageSource)((int)DamageSource.FromSkill_1 << (skill - 1));
}
