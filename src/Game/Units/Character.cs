using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Skills;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units;

/// <summary>What shows on a unit while it wears a skin.</summary>
public sealed record BodyVfxData(int SkinId, SceneObject Vfx);

/// <summary>
/// Every fighting unit: a model, and the behaviours that its template lists.
/// Families (heroes, enemies, bosses) and single units derive from it.
/// Their own behaviours name them with <see cref="ServesAttribute"/>; what
/// a unit must do without, it says in <see cref="GetBehaviorByType"/>.
/// </summary>
public class Character : BehavioralUnit<CharacterBehaviorType>, IUpdatable
{
    private const float BarDistance = 0.15f;

    private readonly List<IUpdateManually> updatable = [];
    private readonly List<IPhysicsUpdatable> physicsUpdatable = [];
    private IInteractable? interactable;
    private Lifetime? pose;
    private float poseLeft,
        forward;

    // --- from its template ---

    public float TemplateSize { get; set; } = 1;

    /// <summary>The room that it takes on the ground.</summary>
    public float BodyRadius { get; set; } = 0.35f;

    public Vector2 EffectHeadPoint { get; set; }
    public Vector2 EffectMidPoint { get; set; }

    /// <summary>How a blow on it sounds.</summary>
    public string StruckSound { get; set; } = "hit-flesh";

    /// <summary>How it looks.</summary>
    public string StruckEffect { get; set; } = "impact_melee_common";

    /// <summary>One entry for each skin that has something to show.</summary>
    public IReadOnlyList<BodyVfxData> BodyVfx { get; set; } = [];

    // --- from its build ---

    public CharacterModel CharacterModel { get; private set; } = null!;
    public IAnimation? Animation { get; private set; }
    public BodyColliderComponent? BodyCollider { get; private set; }

    /// <summary>What is seen of it.</summary>
    public FigureVisual? Figure => Owner.GetInChildren<FigureVisual>();

    /// <summary>What every hit and effect on the unit goes through.</summary>
    public IInteractable? Interactable => interactable ??= GetBehavior<IInteractable>();

    /// <summary>Builds the unit on its object, which is inactive until then and activated afterwards.</summary>
    public override void Build(UnitModel model, Vector2 position)
    {
        Dispose();
        CharacterModel?.LeaveBody();
        CharacterModel = (CharacterModel)model;
        CharacterModel.Character = this;
        model.UnitSize = TemplateSize;
        (model.EffectHeadPosition, model.EffectMidPosition) = (EffectHeadPoint, EffectMidPoint);
        model.OwnerTransform = Owner;
        model.VfxParent = Owner.FindChild("Body") ?? Owner;
        interactable = null;
        Animation = Owner.GetInChildren<IAnimation>();
        BodyCollider = Owner.GetInChildren<BodyColliderComponent>();
        // A unit that faded away at the end of its last life is seen again.
        if (Animation != null)
            Animation.ColorTint = Vector4.One;
        UnitSounds.Listen(CharacterModel, StruckSound);
        base.Build(model, position);
        Owner.Scale = new(CharacterModel.IsScale ? 2 : 1);
        Figure?.DepthShift = forward = Forward;
    }

    /// <summary>Builds it with the skills that its record has; without any it knows what its table says.</summary>
    public void BuildWithSkills(CharacterModel model, Vector2 position, IReadOnlyList<Skill>? skills)
    {
        if (skills is { Count: > 0 })
            SetupSkillData(model, skills);
        Build(model, position);
    }

    protected override void SetUpBehaviors(UnitModel model)
    {
        base.SetUpBehaviors(model);
        updatable.Clear();
        physicsUpdatable.Clear();
        updatable.AddRange(Behaviors.OfType<IUpdateManually>());
        physicsUpdatable.AddRange(Behaviors.OfType<IPhysicsUpdatable>());
    }

    protected override UnitBehavior? GetBehaviorByType(CharacterBehaviorType type, UnitModel model) =>
        BehaviorRegistry.Make(type, GetType());

    protected override void SetSkin(UnitModel model)
    {
        Animation?.SetSkin(model);
        Form = null;
        Dress(OwnLook);
    }

    protected override void SetBodyVfx(int skinId)
    {
        if (skinId < 0)
            return;
        foreach (var (skin, vfx) in BodyVfx)
            vfx.SetActive(skin == skinId);
    }

    // --- coming in, and showing something else than a fight ---

    /// <summary>Shows only this for so many seconds, and neither walks nor fights meanwhile. Answers until when.</summary>
    protected Lifetime Pose(string clip, float seconds = float.MaxValue, bool loop = true)
    {
        pose?.End();
        pose = new();
        BuildLifetime.OnEnd(pose.End);
        poseLeft = seconds;
        CharacterModel.IsPosing = true;
        Animation?.SetAnimation(clip, loop);
        return pose;
    }

    /// <summary>Comes in before it does anything else.</summary>
    protected Lifetime Appear() => Pose("appear", Math.Max(Animation?.GetAnimationLength("appear") ?? 0, 0.1f), loop: false);

    /// <summary>Joins a fight that is on, before everybody's eyes. Some have a way of their own to come in.</summary>
    public void DropIn()
    {
        if (!CharacterModel.IsPosing)
            Appear();
    }

    /// <summary>The same where nobody reaches it yet. It looks where those look who called it.</summary>
    protected void MakeEntrance()
    {
        if (Team.GetAllHeroActive(CharacterModel.TeamType).FirstOrDefault() is { } friend)
            CharacterModel.Face(friend.FaceDirection);
        CharacterModel.KeepOutOfReach(Appear());
    }

    protected void EndPose()
    {
        poseLeft = 0;
        pose?.End();
        CharacterModel.IsPosing = false;
        CharacterModel.EventPlaySkillComplete(CharacterModel.NoSkill);
    }

    // --- other forms ---

    /// <summary>The state whose look the unit wears; none while it looks like itself.</summary>
    public TimedForm? Form { get; private set; }

    protected virtual string OwnLook => CharacterModel.Look;

    /// <summary>
    /// Another look in the same outfit: "beast". Its health bar and the effects on it sit where
    /// that body has its head. Say at once what it does: a new body begins its clip anew.
    /// </summary>
    public void Wear(string form, TimedForm? state = null)
    {
        Form = state;
        Dress(ArtBaker.Book.InForm(OwnLook, form));
    }

    /// <summary>Looks like itself again, unless it wears a newer form by now.</summary>
    public void TakeOff(TimedForm? state = null)
    {
        if (Form != state)
            return;
        Form = null;
        Dress(OwnLook);
    }

    private void Dress(string look)
    {
        if (Animation is not SkeletonAnimatorComponent view)
            return;
        view.Figure.Look = look;
        Stand(UnitTemplates.HeightOf(look));
    }

    /// <summary>Puts all that sits on the unit where a body of this height has it.</summary>
    public void Stand(float height)
    {
        (EffectHeadPoint, EffectMidPoint) = (new(0, height), new(0, height * 0.45f));
        Owner.FindChild("HealthBar")?.Position = new(0, height + BarDistance);
        Owner.Get<ShootComponent>()?.FirePoint.Position = new(0.4f, height * 0.45f);
        if (CharacterModel is { } model)
            (model.EffectHeadPosition, model.EffectMidPosition) = (EffectHeadPoint, EffectMidPoint);
    }

    /// <summary>How tall a person stands, in units of the world.</summary>
    internal const float Person = 1.8f;

    /// <summary>How far giants and eidolons step back: the leader stands before them, not behind.</summary>
    protected const float BehindHeroes = 1.3f;

    /// <summary>It is drawn as if it stood so much lower, before whoever is close; below 0 behind them.</summary>
    protected virtual float Forward => CharacterModel is BossModel ? -BehindHeroes : 0;

    /// <summary>Whether the face of somebody who stands so far from here disappears behind this unit.</summary>
    public bool Hides(Character other, Vector2 way)
    {
        const float breadth = 0.27f,
            crown = 0.95f,
            face = 0.62f;
        float height = CharacterModel.Stature,
            at = way.Y + face * other.CharacterModel.Stature;
        return way.Y > other.forward - forward && at > 0 && at < crown * height && MathF.Abs(way.X) < breadth * height;
    }

    /// <summary>So far above its place, with its bar. 0 puts it down again.</summary>
    public void Lift(float height)
    {
        if (!Owner.Exists())
            return;
        Owner.FindChild("Body")?.Position = new(0, height);
        Figure?.Height = height * Owner.Scale.Y;
        Owner.FindChild("HealthBar")?.Position = new(0, EffectHeadPoint.Y + BarDistance + height);
    }

    public override void InitLayerBody(TeamType teamType) => BodyCollider?.InitComponent(teamType);

    public void SetLayerBody(TeamType teamType) => BodyCollider?.SetLayerBody(teamType);

    /// <summary>The table of its skills; none for a unit without.</summary>
    protected virtual SkillDataConfig? SkillTable(int unitId) => null;

    /// <summary>
    /// Fills the model's skills: those that are learned, at their levels. Foes bring no list, and know all that their table has.
    /// Units with a state of their own reset it here.
    /// </summary>
    protected virtual void SetupSkillData(CharacterModel model, IReadOnlyList<Skill>? skills)
    {
        if (SkillTable(model.UnitId) is not { } table)
            return;
        List<SkillModel> models = [];
        for (int i = 0; i < table.GetNumberSkill(); i++)
        {
            // A list that is too short leaves the rest unlearned.
            var row =
                skills == null ? table.Skills[i].FirstOrDefault()
                : i < skills.Count ? table.GetLevelData(i, skills[i].Level)
                : null;
            // Rows of foes fit any level; who has one knows the skill.
            if (row != null)
                models.Add(new(skills == null && row.Level == 0 ? row with { Level = 1 } : row));
        }
        model.SkillModels = models;
    }

    // --- ticking ---

    protected override void OnEnabled()
    {
        UpdateManager.Instance.Register(this);
        FieldUnits.Instance.All.Add(this);
    }

    protected override void OnDisabled()
    {
        UpdateManager.Instance.Unregister(this);
        FieldUnits.Instance.All.Remove(this);
    }

    public virtual void UpdateManually()
    {
        if (!Battle.UnitsAct)
            return;
        if (CharacterModel is { IsPosing: true, IsDead: false } && (poseLeft -= Time.Delta) <= 0)
            EndPose();
        // Behaviours may end the unit or build it anew.
        for (int i = 0; i < updatable.Count; i++)
            updatable[i].Update();
    }

    protected override void FixedStep()
    {
        for (int i = 0; i < physicsUpdatable.Count; i++)
            physicsUpdatable[i].Update();
    }

    // --- its place ---

    public void SetPositionUnit(Vector2 position) => Owner.WorldPosition = position;

    public void SetFaceDirection(Vector2 direction)
    {
        CharacterModel.Face(direction);
        Animation?.SetFlip(CharacterModel.FaceRight);
    }

    // --- skills ---

    /// <summary>None for a unit without skills.</summary>
    public IReadOnlyList<CharacterSkillBehavior>? GetListAllSkill() => GetBehavior<CharacterExecuteSkillBehavior>()?.AllSkills;

    /// <summary>One of its skills, when it has learned that.</summary>
    public T? Learned<T>()
        where T : CharacterSkillBehavior => GetBehavior<CharacterExecuteSkillBehavior>()?.GetSkill<T>();

    /// <summary>All of them, as soon as they are set up.</summary>
    public async Task<IReadOnlyList<CharacterSkillBehavior>> GetListAllSkillAsync()
    {
        if (GetBehavior<CharacterExecuteSkillBehavior>() is not { DoneInitSkill: true })
            await Wait.Until(() => GetBehavior<CharacterExecuteSkillBehavior>() is { DoneInitSkill: true }, BuildLifetime.Token);
        return GetListAllSkill()!;
    }

    /// <summary>Skill -1 stands for all.</summary>
    public void ReduceCurrentCooldownSkill(float duration, int skillId)
    {
        foreach (var skill in Skills(skillId))
            skill.SetReduceCurrentCooldown(duration);
    }

    /// <summary>Skill -1 stands for all.</summary>
    public void ExtendCurrentCooldownSkill(float duration, int skillId)
    {
        foreach (var skill in Skills(skillId))
            skill.ExtendCurrentCooldown(duration);
    }

    public void StopCooldownSkill()
    {
        foreach (var skill in Skills(-1))
            skill.StopCooldown();
    }

    /// <summary>Puts saved cooldowns back, in the order of the skills; what is missing counts as ready.</summary>
    public void InitSkillCooldownCurrent(IReadOnlyList<float> cooldowns, bool isStartCooldown)
    {
        var skills = GetListAllSkill() ?? [];
        for (int i = 0; i < skills.Count; i++)
            skills[i].InitSkillCooldownCurrent(i < cooldowns.Count ? cooldowns[i] : 0, isStartCooldown);
    }

    private IEnumerable<CharacterSkillBehavior> Skills(int skillId) =>
        (GetListAllSkill() ?? []).Where(skill => skillId == -1 || skill.SkillId == skillId);

    // --- leaving ---

    /// <summary>The pools clear the field: the unit ends what it does and looks as new.</summary>
    public void HandleRemoveUnit()
    {
        Dispose();
        if (CharacterModel == null)
            return;
        CharacterModel.ResetAllState();
        Animation?.SetVisible(true);
        CharacterModel.CleanAllStatus();
    }
}
