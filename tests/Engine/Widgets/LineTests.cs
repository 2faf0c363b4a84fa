using Emberhold.Engine;

namespace Emberhold.Tests;

/// <summary>Where sentences break, and how numbers are written, in the languages of the players.</summary>
public sealed class LineTests
{
    /// <summary>As many letters as wide letters fit; "|" marks the end of a line.</summary>
    [Theory]
    [InlineData(5, "暗い森の奥で、誰かが", "暗い森の|奥で、|誰かが")]
    [InlineData(8, "お昼寝を思い出した大きな会心ダメージ", "お昼寝を|思い出した大きな|会心ダメージ")]
    [InlineData(5, "エンバーホールドを守れ", "エンバー|ホールドを|守れ")]
    [InlineData(5, "クッキーを「ケーキ」と呼ぶ", "クッキーを|「ケーキ」|と呼ぶ")]
    [InlineData(5, "なんだってー！　本当か", "なんだっ|てー！　|本当か")]
    [InlineData(5, "敵全体を12秒止める", "敵全体を|12秒|止める")]
    [InlineData(4, "她说：“天黑了。”走吧", "她说：|“天黑|了。”走|吧")]
    [InlineData(5, "모험을 떠나자 지금", "모험을 |떠나자 지금")]
    [InlineData(5, "ใคร​ดับ​ไฟ​ที่​นี่", "ใคร​ดับ​ไฟ​|ที่​นี่")]
    [InlineData(5, "Oui, mais\u00A0: non\u00A0!", "Oui, |mais\u00A0: |non\u00A0!")]
    [InlineData(6, "Damage of <color=good>100</color>% more", "Damage of |100% more")]
    [InlineData(5, "one two three", "one two |three")]
    [InlineData(12, "The whole yard is swept now", "The whole yard is |swept now")]
    [InlineData(12, "The whole yard is swept\nnow", "The whole yard is swept|now")]
    [InlineData(5, "stuns for 6 s. Then", "stuns for |6 s. Then")]
    public void Each_script_breaks_in_its_own_way(int letters, string text, string lines)
    {
        var block = TextBlock.Of(text, Style.Text, letters * 0.92f * Style.Text.Size + 1);
        Assert.Equal(lines, string.Join('|', block.Lines.Select(line => string.Concat(line.Select(piece => piece.Text)))));
        Assert.True(block.Width <= letters * 0.92f * Style.Text.Size + 2, $"{block.Width} is too wide.");
    }

    /// <summary>Where a name of a player has no room in the smallest letters, it ends sooner: it never covers what stands beside it.</summary>
    [Theory]
    [InlineData("Wanderer of the Long")]
    [InlineData("WWWWWWWWWWWWWWWWWWWW")]
    public void A_long_name_of_a_player_keeps_to_its_room(string name)
    {
        var block = TextBlock.Of(name, Style.Value, 120, isTyped: true);
        string seen = string.Concat(block.Lines.Single().Select(piece => piece.Text));
        Assert.InRange(block.Width, 60, 121);
        Assert.EndsWith("…", seen);
        Assert.StartsWith(seen.TrimEnd('…'), name, StringComparison.Ordinal);
    }

    /// <summary>A mark takes no room of its own, and a tone goes above the vowel that is there already.</summary>
    [Fact]
    public void Marks_stand_on_their_letter()
    {
        foreach (var (bare, marked) in new[] { ("กน", "กี่น้"), ("e", "e\u0301") })
            Assert.Equal(TextBlock.Of(bare, Style.Value, 900).Width, TextBlock.Of(marked, Style.Value, 900).Width, 1.5f);
    }

    [Theory]
    [InlineData("en", "12,400 1.25M +4.5% 2d 04:12:30")]
    [InlineData("de", "12.400 1,25\u00A0Mio. +4,5% 2T 04:12:30")]
    [InlineData("fr", "12\u00A0400 1,25\u00A0M +4,5\u00A0% 2j 04:12:30")]
    [InlineData("tr", "12.400 1,25\u00A0Mn +%4,5 2g 04:12:30")]
    public void Numbers_follow_the_language(string language, string expected)
    {
        try
        {
            Texts.Speak(
                language,
                language switch
                {
                    "de" => "T",
                    "fr" => "j",
                    "tr" => "g",
                    _ => "d",
                }
            );
            Assert.Equal(
                expected,
                $"{Texts.Number(12_400)} {Texts.Number(1_250_000)} {Texts.Show($"+{4.5}%")} {Texts.Time(new TimeSpan(2, 4, 12, 30))}"
            );
        }
        finally
        {
            Texts.Speak("en", "d");
        }
    }

    /// <summary>Most people count in thousands, the east in ten thousands.</summary>
    [Theory]
    [InlineData("es", "128 mil|12,3 M|3200 M")]
    [InlineData("ru", "128 тыс.|12,3 млн|3,2 млрд")]
    [InlineData("ja", "12.8万|1234万|32億")]
    [InlineData("ko", "12.8만|1234만|32억")]
    [InlineData("th", "128K|12.3M|3.2B")]
    public void Large_numbers_are_written_as_people_there_write_them(string language, string expected)
    {
        try
        {
            Texts.Speak(language, "d");
            Assert.Equal(
                expected,
                string.Join('|', new[] { 128_400, 12_345_678, 3.2e9 }.Select(Texts.Number)).Replace('\u00A0', ' ')
            );
        }
        finally
        {
            Texts.Speak("en", "d");
        }
    }

    /// <summary>Names come in all scripts. The last one is in no font.</summary>
    [Theory]
    [InlineData("Bär 熊 Медведь", "Bär 熊 Медведь")]
    [InlineData("<s>", "<\u2060s>")]
    [InlineData("\U0010FF01\U0010FF02 Ur", "? Ur")]
    public void What_nobody_can_draw_becomes_one_mark(string name, string shown) => Assert.Equal(shown, Texts.Typed(name));
}
