namespace Emberhold.Units;

/// <summary>Reports to the battle's statistics what heroes and eidolons did. What a called helper does is credited to its caller.</summary>
internal static class BattleTracking
{
    public static void Attack(CharacterModel? attacker, float amount)
    {
        if (Credited(attacker) is { } id)
            MessageManager.Instance.PublisherGlobal(new TrackingAtkMessage(id, amount, attacker!.TeamType));
    }

    public static void Defense(CharacterModel target, float amount)
    {
        if (Credited(target) is { } id)
            MessageManager.Instance.PublisherGlobal(new TrackingDefenseMessage(id, amount, target.TeamType));
    }

    public static void Heal(CharacterModel healed, float amount)
    {
        if (Credited(healed) is { } id)
            MessageManager.Instance.PublisherGlobal(new TrackingHealMessage(id, amount, healed.TeamType));
    }

    private static int? Credited(CharacterModel? unit) =>
        unit switch
        {
            HeroModel or EidolonModel => unit.UnitId,
            HeroPetModel { OwnerModel: HeroModel or EidolonModel } pet => pet.OwnerModel.UnitId,
            _ => null,
        };
}

/// <summary>Keeps the large health bar of a boss up to date, from the first time it finds a target.</summary>
internal static class BossHealthReport
{
    public static void Listen(CharacterModel model)
    {
        if (!model.IsBoss)
            return;
        model.OnTakeDamage += blow => Publish(blow.Target);
        model.DeathEvent += _ => Hide();
        model.TargetedEvent += Appear;

        void Appear((bool, AttackType) state)
        {
            model.TargetedEvent -= Appear;
            Publish(model);
        }
    }

    private static void Publish(CharacterModel boss) =>
        MessageManager.Instance.PublisherGlobal(
            new BossHealthBarChangeMessage(boss.UnitId, boss.CurrentHp, boss.MaxHp, boss.SkinId)
        );

    private static void Hide()
    {
        // Where the boss rises again at the next level, its bar stays.
        if (!Battle.Mode.HasLevelledBoss)
            MessageManager.Instance.PublisherGlobal(new BossHealthBarChangeMessage(false));
    }
}
