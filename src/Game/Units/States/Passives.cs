namespace Emberhold.Units.States;

/// <summary>What a hero's runes, soulbound items and lessons have in common: what is his for good, and what comes and goes in a fight.</summary>
internal sealed class Passives(CharacterModel owner, Lifetime lifetime)
{
    public CharacterModel Owner => owner;

    public IStatusEffect? Apply(StatusEffectModel model) => owner.Interactable?.GetAffectStatus(model);

    // --- for good: nobody takes it away or keeps it off, and it adds to all else that he has ---

    public void DealMore(float percent, DamageType type = DamageType.ANY) => owner.OnCalculateDealDamage += Change(percent, type);

    public void TakeLess(float percent, DamageType type) => owner.OnCalculateTakeDamage += Change(-percent, type);

    private static EventCalculateDamage Change(float percent, DamageType type) =>
        (ref float damage, ref DamageInfo hit) =>
        {
            if (type.Covers(hit.DamageType))
                damage *= 1 + percent / 100;
        };

    /// <summary>An effect that holds while the health, as a share, is in a band.</summary>
    public void WhileHealth(Predicate<float> isInside, Func<StatusEffectModel> make)
    {
        IStatusEffect? held = null;
        owner.HealthChangedEvent += _ => Check();
        owner.DeathEvent += _ => Drop();
        Check();

        void Check()
        {
            if (owner.IsDead || !isInside(owner.HpPercent))
                Drop();
            else
                held ??= owner.Interactable?.GetAffectStatus(make(), isInnate: true);
        }

        void Drop()
        {
            held?.Stop();
            held = null;
        }
    }

    // --- what comes and goes ---

    /// <summary>Each blow of a kind gives the effect its whole time again.</summary>
    public IStatusEffect? Refresh(IStatusEffect? running, Func<StatusEffectModel> make)
    {
        if (running is not { HasFinished: false })
            return Apply(make());
        running.Restart();
        return running;
    }

    /// <summary>Tells of everybody who fights on the owner's side: heroes, eidolons and called helpers, also of those who join later.</summary>
    public void ForEachMate(Action<CharacterModel> action)
    {
        foreach (var mate in Team.GetAllTeam(owner.TeamType))
            action(mate);
        Team.OnJoin += Join;
        lifetime.OnEnd(() => Team.OnJoin -= Join);

        void Join(TeamType side, CharacterModel mate)
        {
            if (side == owner.TeamType)
                action(mate);
        }
    }

    /// <summary>Tells when a fight begins, with everybody there, and when it is won. In the labyrinth each room is one.</summary>
    public void OnFight(Action begun, Action? won = null) =>
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(
            message =>
            {
                if (message.GameStateType is GameStateEventType.StartStage or GameStateEventType.LabyrinthStartRoom)
                    begun();
                else if (message.GameStateType is GameStateEventType.WinStage or GameStateEventType.LabyrinthClearRoom)
                    won?.Invoke();
            },
            lifetime
        );
}
