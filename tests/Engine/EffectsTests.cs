/*
 * Checks the effect recipes in the art folder: that they can be read and drawn, that loose names
 * lead to an effect, and that played effects disappear in time. Two tests make an EffectBook of
 * their own, while the last one plays through Effects on a unit and lets the host pass the time.
 * The constructor opens ArtBaker first, because the pictures of the layers are looked up in its
 * book.
 */
using Emberhold.Art;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class EffectsTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public EffectsTests() => ArtBaker.Open(ArtFolder.Path);

    public void Dispose() => host.Dispose();

    [Fact]
    public void Every_recipe_can_be_read_and_drawn()
    {
        List<string> faults = [];
        EffectBook book = new(Path.Combine(ArtFolder.Path, "effects"), faults.Add);
        List<Sprite> sprites = [];
        foreach (string name in book.Names)
        {
            foreach (var layer in book[name].Layers)
            {
                layer.Show(new(0.3f), 100, sprites);
                // The value isn't needed, the lookup is the test. A picture name without a slash
                // is taken from the folder "effect/".
                _ = ArtBaker.Book.Parts[layer.Picture.Contains('/') ? layer.Picture : "effect/" + layer.Picture];
                Assert.NotEmpty(book.ColoursOf(layer.Colours));
            }
            Assert.InRange(book[name].Layers.Sum(layer => layer.Count), 1, 60);
            // An extreme value must still find a recipe.
            _ = book.At(float.MaxValue, name);
        }
        Assert.Empty(faults);
        // Asked for by the same name, the book changes from burst-fire to wave-fire somewhere
        // between 2 and 3.
        Assert.Equal(("burst-fire", "wave-fire"), (book.At(2, "burst-fire").Name, book.At(3, "burst-fire").Name));
    }

    /// <summary>
    /// Folders and endings such as _status don't hinder the search. The element comes from the
    /// unit, given apart or at the head of the name: 4001 leads to hit-nature both ways. A name
    /// that fits nothing ends at hit.
    /// </summary>
    [Theory]
    [InlineData("heal", "", "heal")]
    [InlineData("heal_status", "", "heal")]
    [InlineData("Common/impact_melee_common", "", "hit")]
    [InlineData("frost_stun_status", "", "stun")]
    [InlineData("attack_impact", "4001", "hit-nature")]
    [InlineData("4001_attack_impact", "", "hit-nature")]
    [InlineData("cast-{element}", "1~2", "cast-light")]
    [InlineData("whatever", "", "hit")]
    public void Names_of_the_game_find_the_nearest_effect(string name, string unit, string expected) =>
        Assert.Equal(expected, new EffectBook(Path.Combine(ArtFolder.Path, "effects"), _ => { }).Find(name, unit));

    [Fact]
    public void Effects_end_by_themselves_and_loops_when_they_are_told()
    {
        var unit = new SceneObject("unit", Scene.Root);
        var hit = Effects.Play("hit", unit);
        var burn = Effects.Play("burn", unit);
        var brief = Effects.Play("burn", unit, seconds: 1);
        // Long enough for hit to end by itself and for the loop limited to 1 s, while the loop
        // without a limit goes on.
        host.Run(1.5f);
        Assert.False(hit.Exists());
        Assert.False(brief.Exists());
        Assert.True(burn.Exists());
        burn.Stop();
        // A second Stop, and below one on an effect long gone, must do no harm, as callers may
        // keep their handle.
        burn.Stop();
        host.Run(0.5f);
        Assert.False(burn.Exists());
        hit.Stop();
        Assert.Empty(unit.Children);

        // Units are used again.
        Effects.Play("burn", unit);
        // Off and on again without a frame between: the old effect must still be gone, or a unit
        // taken back into use would go on burning.
        unit.SetActive(false);
        unit.SetActive(true);
        host.Step();
        Assert.Empty(unit.Children);
    }
}
