using SkiaSharp;

namespace Emberhold.Units.Views;

/// <summary>
/// The small bar over a unit: level, health, shields on top of it, and for
/// heroes the wait for their skill. What was lost stays bright for a moment.
/// It shows while the unit is hurt or shielded, and always for the player's own in a battle, whose leader is crowned.
/// </summary>
public class CharacterHealthBar : Visual
{
    private const float Wide = 126,
        High = 16,
        LossDelay = 0.4f,
        LossSeconds = 0.5f;
    private const int AboveAll = 100,
        AboveNumbers = 115;

    /// <summary>How much larger the leader's is.</summary>
    private const float Leading = 1.3f;

    private CharacterModel? model;
    private (int Level, string Text) shown;
    private float life = 1,
        shieldEnd,
        seenLife = 1,
        sinceLoss = 10,
        cooldown = 1;
    private bool isVisible = true,
        hasCooldown,
        isReady;

    public CharacterHealthBar() => Order = AboveAll;

    /// <summary>Some skills colour the lower bar after their state.</summary>
    public SKColor CooldownColour { get; set; } = Tint.Blue;

    protected override float Reach => 120;

    public void Init(CharacterModel model)
    {
        this.model = model;
        hasCooldown = false;
        isReady = false;
        cooldown = 1;
        CooldownColour = Tint.Blue;
        UpdateHealthBar(model.CurrentHp, model.MaxHp, model.ShieldCache);
        seenLife = life;
    }

    public void SetVisibility(bool isVisible) => this.isVisible = isVisible;

    public void UpdateHealthBar(float currentHp, float maxHp, float shieldHp)
    {
        // Shields beyond the maximum squeeze the health instead of leaving the bar.
        float whole = Math.Max(maxHp, currentHp + shieldHp),
            now = whole > 0 ? Math.Clamp(currentHp / whole, 0, 1) : 0;
        // Further blows don't hold it up: whoever is struck all the time would seem to have lost everything just now.
        if (now < life && seenLife <= life)
            (seenLife, sinceLoss) = (life, 0);
        (life, shieldEnd) = (now, shieldHp > 0 ? now + shieldHp / whole : 0);
    }

    // --- the skill ---

    public void SetActiveCooldownBar(bool isActive) => hasCooldown = isActive;

    public void UpdateCooldownBar(float ratio) => cooldown = ratio;

    public void SetActiveCooldownFx(bool isActive) => isReady = isActive;

    // --- drawing ---

    /// <summary>The leader's is found at once, also in a crowd: neither marks nor numbers cover it.</summary>
    protected override void LateFrame() => Order = IsLeaders ? AboveNumbers : AboveAll;

    private bool IsLeaders => model is { IsLeader: true, TeamType: TeamType.Ally };

    protected override void Draw(Pen pen)
    {
        if (!isVisible || model == null)
            return;
        bool isAlly = model.TeamType == TeamType.Ally;
        // Whoever is still on the way down has no head yet where it would hang.
        if (isAlly ? model.IsPosing : life >= 1 && shieldEnd == 0)
            return;

        sinceLoss += Time.Delta;
        if (sinceLoss > LossDelay)
            seenLife = Math.Max(life, seenLife - Time.Delta / LossSeconds);

        if (IsLeaders)
            pen.Transform(Matrix3x2.CreateScale(Leading));
        SKRect bar = SKRect.Create(-50, -26, Wide, High);
        pen.Draw("ui/bar", bar, 15, scale: 0.53f);
        if (seenLife > life)
            Fill(seenLife, Tint.Cream);
        if (shieldEnd > 0)
            Fill(Math.Min(shieldEnd, 1), Tint.White);
        if (life > 0)
            Fill(life, isAlly ? Tint.Green : Tint.Red);
        if (hasCooldown)
        {
            // It must be seen on sand and on snow.
            pen.Round(SKRect.Create(-42, -8, 114, 11), 5, Tint.Night);
            pen.Round(SKRect.Create(-40, -6, 110 * cooldown, 7), 3, isReady ? Tint.Gold : CooldownColour);
        }

        var round = SKRect.Create(-78, -38, 44, 44);
        if (IsLeaders)
        {
            pen.Whole("ui/round-button", SKRect.Inflate(round, 8, 8), Tint.Indigo);
            pen.Glyph("crown", round);
        }
        // All foes of a stage are alike in level, and whoever was called has none: only rivals and bosses say theirs.
        if (isAlly || model is EnemyModel { IsBoss: false } or HeroPetModel)
            return;
        pen.Whole("ui/round-button", round, Tint.Red);
        if (shown.Level != model.Level)
            shown = (model.Level, $"{model.Level}");
        pen.Note(shown.Text ?? "", SKRect.Inflate(round, 8, 0), Place.Centre);

        void Fill(float share, SKColor colour) => pen.Fill("ui/bar-fill", bar, Math.Max(High, Wide * share), 15, colour, 0.53f);
    }
}
