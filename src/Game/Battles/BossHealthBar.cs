using Emberhold.Shared;

namespace Emberhold.Battles;

/// <summary>
/// The life of whoever leads the other side, below the clock. It shows itself
/// when such a unit is struck, and changes its face when another one is.
/// </summary>
public sealed class BossHealthBar
{
    private const float Punch = 0.05f;

    private readonly Action changed;
    private BossHealthBarChangeMessage shown = new(false);
    private Bar? bar;
    private Label? percent;
    private Tween? punch;

    /// <param name="changed">Somebody else is shown, or nobody.</param>
    public BossHealthBar(Action changed, Lifetime lifetime)
    {
        this.changed = changed;
        MessageManager.Instance.SubscriberGlobal<BossHealthBarChangeMessage>(Hear, lifetime);
    }

    private void Hear(BossHealthBarChangeMessage message)
    {
        bool isOther = (message.IsActive, message.BossId, message.SkinId) != (shown.IsActive, shown.BossId, shown.SkinId);
        if (message.IsActive && !shown.IsActive)
            SoundManager.PlaySound(SoundType.BossAppear);
        shown = message;
        if (isOther)
            changed();
        else if (message.IsActive)
            Tell();
    }

    /// <summary>Null while there is nobody to show.</summary>
    public Widget? Build() =>
        !shown.IsActive
            ? null
            : new Row(gap: -6)
            {
                new Face(PathUtils.GetLook(shown.BossId, shown.SkinId, 0), 120),
                new Column(gap: 4)
                {
                    new Row
                    {
                        new Label(GetName(shown.BossId, shown.SkinId), Style.Count).Grow(),
                        new Label(Percent, Style.Count).As(out percent),
                    },
                    new Bar(Health, shown.MaxHealth, Tint.Red, 44).As(out bar),
                }.Grow(),
            };

    public void Hide()
    {
        shown = new(false);
        changed();
    }

    /// <summary>In whole points: blows leave fractions.</summary>
    private float Health => MathF.Ceiling(Math.Max(shown.CurrentHealth, 0));

    private string Percent => Texts.Show($"{Math.Max(shown.CurrentHealth / Math.Max(shown.MaxHealth, 1), 0) * 100:0.00}%");

    private void Tell()
    {
        if (!bar.Exists())
            return;
        bar.Set(Health, shown.MaxHealth);
        percent!.Text = Percent;
        if (shown.CurrentHealth >= shown.MaxHealth || punch is { IsOver: false })
            return;
        punch = bar.TweenPunchScale(new(0, Punch * 4), 0.2f);
    }

    /// <summary>Heroes have names of their own as bosses, one for each skin.</summary>
    private static string GetName(int id, int skin) =>
        Utils.IsIdEidolon(id) ? LocalizeUtils.GetNameEidolon(id)
        : Utils.IsIdBoss(id) ? LocalizeUtils.GetNameBoss(id)
        : Utils.IsIdHero(id) ? LocalizeUtils.GetNameBoss(skin < 1 ? id : Utils.GetSkinFullId(id, skin))
        : LocalizeUtils.GetNameEnemy(id);
}
