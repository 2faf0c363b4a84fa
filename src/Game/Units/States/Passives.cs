namespace Emberhold.Units.States;

/// <summary>What a hero's runes and soulbound items have in common: effects on himself that come and go with what happens around him.</summary>
internal sealed class Passives(CharacterModel owner, Lifetime lifetime)
{
    public static bool IsLabyrinth => Battle.Mode.HasRooms;

    public CharacterModel Owner => owner;

    public IStatusEffect? Apply(StatusEffectModel model, bool isStatusInit = false, bool ignoreBlock = false) =>
        owner.Interactable?.GetAffectStatus(model, isStatusInit, ignoreBlock);

    /// <summary>Each blow of a kind gives the effect its whole time again.</summary>
    public IStatusEffect? Refresh(IStatusEffect? running, Func<StatusEffectModel> make)
    {
        if (running is not { HasFinished: false })
            return Apply(make());
        running.Restart();
        return running;
    }

    /// <summary>
    /// Holds an effect while the health, as a share, is in a band. What a block
    /// took away comes back with the next time that the health enters it;
    /// after a death it may begin anew.
    /// </summary>
    public void WhileHealth(
        Predicate<float> isInside,
        Func<StatusEffectModel> make,
        bool isStatusInit = false,
        bool ignoreBlock = false
    )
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
                held ??= Apply(make(), isStatusInit, ignoreBlock);
        }

        void Drop()
        {
            held?.Stop();
            held = null;
        }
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

    /// <summary>In the labyrinth a fight is a chain of rooms.</summary>
    public void OnRooms(Action started, Action? cleared = null)
    {
        if (!IsLabyrinth)
            return;
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(
            message =>
            {
                if (message.GameStateType is GameStateEventType.StartStage or GameStateEventType.LabyrinthStartRoom)
                    started();
                else if (message.GameStateType is GameStateEventType.WinStage or GameStateEventType.LabyrinthClearRoom)
                    cleared?.Invoke();
            },
            lifetime
        );
    }
}
