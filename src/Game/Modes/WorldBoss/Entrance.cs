/*
 * Builds the timeline of a boss's arrival. Hide makes the body invisible beforehand; Of then lays
 * down the camera's moves and hands the same timeline to Walk, Fall or Rise, which make the body
 * visible again and add movement, sound and shaking. The movement is done on the body alone, so
 * the unit keeps its place on the field.
 */
using Emberhold.Battles;

namespace Emberhold.Modes.WorldBoss;

/// <summary>How a giant comes onto the field while all look on: over the hills, from upstairs, or out of the ground.</summary>
internal static class Entrance
{
    public const float Seconds = 2.2f;

    private const int Mountain = 20001,
        Dancer = 20002,
        Hard = 2;
    private const float Near = 6.8f,
        Stride = 0.28f,
        Arrives = 1.2f,
        Lands = 0.42f;

    /// <summary>Where the mountains are, and how high a giant's chest.</summary>
    private static readonly Vector2 Hills = new(0, 8),
        Chest = new(0, 2);

    /// <summary>Nobody is there yet.</summary>
    public static void Hide(SceneObject boss) => BodyOf(boss).Alpha = 0;

    public static Timeline Of(SceneObject boss)
    {
        // The camera closes in during the first 0.5 seconds and draws back from 1.7 to 2.2,
        // letting go of the boss as it starts back.
        var scene = new Timeline()
            .Set(0, () => CameraController.Instance?.Watched = boss.WorldPosition + Chest)
            .Over(0, 0.5f, share => Camera.Instance.Size = float.Lerp(CameraController.WholeField, Near, share), Ease.InOutSine)
            .Over(
                Seconds - 0.5f,
                Seconds,
                share => Camera.Instance.Size = float.Lerp(Near, CameraController.WholeField, share),
                Ease.InOutSine
            )
            .Set(Seconds - 0.5f, () => CameraController.Instance?.Watched = null);
        var body = BodyOf(boss);
        // Any other id, or a boss without a Character, rises from the ground.
        return boss.Get<Units.Character>()?.CharacterModel.UnitId switch
        {
            Mountain => Walk(scene, boss, body),
            Dancer => Fall(scene, boss, body),
            _ => Rise(scene, boss, body),
        };
    }

    /// <summary>The ground shakes with every step.</summary>
    private static Timeline Walk(Timeline scene, SceneObject boss, SceneObject body)
    {
        // Steps fall at about 0.28, 0.56, 0.84 and 1.12 seconds. Each reads the body's position
        // when it runs, so the dust lies where the giant then is.
        for (float at = Stride; at <= Arrives; at += Stride)
            scene.At(at, () => Stamp(boss, body.Position));
        return scene
            .Over(0, 0.2f, share => body.Alpha = share)
            .Over(0, Arrives, share => body.Position = Hills * (1 - share))
            .Play(0, Arrives, [boss], "run")
            .Play(Arrives, Seconds, [boss], "victory");
    }

    /// <summary>
    /// Nothing here moves the body; the fall is left to the animation, and Lands must match its
    /// touchdown.
    /// </summary>
    private static Timeline Fall(Timeline scene, SceneObject boss, SceneObject body) =>
        scene
            .Set(0, () => body.Alpha = 1)
            .Play(0, Arrives, [boss], "drop_in", loop: false)
            .Play(Arrives, Seconds, [boss], "victory")
            .At(Lands, () => Stamp(boss, default));

    /// <summary>
    /// Only the height grows, from 0 to 1, and OutBack overshoots slightly before it settles.
    /// </summary>
    private static Timeline Rise(Timeline scene, SceneObject boss, SceneObject body) =>
        scene
            .At(0.2f, () => Effects.Play("summon", boss, scale: 1.4f))
            .Set(0.3f, () => body.Alpha = 1)
            .Over(0.3f, 1, share => body.Scale = new(1, share), Ease.OutBack)
            .At(0.8f, () => Stamp(boss, default))
            .Play(Arrives, Seconds, [boss], "victory");

    private static void Stamp(SceneObject boss, Vector2 place)
    {
        CameraController.Instance?.ShakeCamera(Hard);
        Audio.Play("hit-stone");
        Effects.Play("land", boss, place, 1.3f);
    }

    /// <summary>All that is seen of a unit, beside its place on the field.</summary>
    private static SceneObject BodyOf(SceneObject unit) => unit.FindChild("Body") ?? unit;
}
