/*
 * Runs one command on the game's songs and effects: measure, save, draw or balance them. The sound
 * folder is found and the book built before the arguments are looked at, so even the usage text
 * needs a start inside the project. Arguments that fit no pattern print the usage and end with 0;
 * check alone returns a result of its own.
 */
using System.Diagnostics;
using Emberhold.Sound;
using Emberhold.Sound.Checks;

const string usage = """
    check              reads and measures everything; fails when something is wrong
    record NAME FILE   writes a song ("meadow", or "meadow battle" for a layer) or an effect as a WAV file
    look NAME FILE     draws the notes and the spectrogram of a song
    effects FILE       draws all effects
    mix [NAME]         sets the volumes of a song's parts by measure, or of all songs
    trim               evens out the instruments
    time               says what a minute of music costs on one core
    """;

string folder = FindSound();
var book = new SoundBook(folder);
switch (args)
{
    case ["check"]:
        return Check();
    case ["record", var name, var file]:
        Record(name.Split(' ')).Save(file);
        break;
    case ["look", var name, var file]:
        string[] words = name.Split(' ');
        var score = new Score(book.Songs[words[0]], book.Band);
        // The same layer goes to the picture and the recording, so that notes and sound belong
        // together.
        string layer = words.Length > 1 ? words[1] : score.Song.Layers.First();
        Picture.Song(score, layer, book.RecordSong(words[0], layer), file);
        break;
    case ["effects", var file]:
        Picture.Effects(book.Effects.Values.Select(effect => (effect.Name, effect.Record(book.Band, 0))), file);
        break;
    case ["mix"]:
        // One Balance is made and shared by all threads, so Mix has to bear running for several
        // songs at once.
        Parallel.ForEach(book.Songs.Keys, new Balance(book, folder).Mix);
        break;
    case ["mix", var name]:
        new Balance(book, folder).Mix(name);
        break;
    case ["trim"]:
        new Balance(book, folder).Trim();
        break;
    case ["time"]:
        Time();
        break;
    default:
        Console.WriteLine(usage);
        break;
}
return 0;

int Check()
{
    var check = new SoundCheck(book);
    // Measured in parallel, yet AsOrdered lists the findings in the order of the book.
    var findings = book
        .Songs.Keys.AsParallel()
        .AsOrdered()
        .SelectMany(name => check.Song(name).Select(finding => $"{name}: {finding}"))
        .Concat(
            book.Effects.Values.AsParallel()
                .AsOrdered()
                .SelectMany(effect => check.Effect(effect).Select(finding => $"{effect.Name}: {finding}"))
        )
        .Concat(check.Missing().AsParallel())
        .ToList();
    findings.ForEach(Console.WriteLine);
    Console.WriteLine(
        $"{book.Songs.Count} songs and {book.Effects.Count} effects, {(findings.Count == 0 ? "all in order" : $"{findings.Count} findings")}"
    );
    // The exit code lets a script stop on findings.
    return findings.Count == 0 ? 0 : 1;
}

void Time()
{
    for (int round = 1; round <= 3; round++)
    {
        var clock = Stopwatch.StartNew();
        // The songs are recorded one after another: 6 seconds for 4 minutes of music print 1.50.
        // The first round also pays for warming up.
        double minutes = book.Songs.Keys.Sum(name => book.RecordSong(name).Seconds) / 60;
        Console.WriteLine($"round {round}: {clock.Elapsed.TotalSeconds / minutes:0.00} s for a minute");
    }
}

// A song wins over an effect of the same name. Without a second word the layer is null; for an
// effect that word is ignored.
Recording Record(string[] name) =>
    book.Songs.ContainsKey(name[0]) ? book.RecordSong(name[0], name.ElementAtOrDefault(1)) : book.Record(name[0]);

// The folder that holds songs/ and instruments.txt: the game's own, seen from anywhere inside the project.
static string FindSound()
{
    for (var folder = new DirectoryInfo("."); folder != null; folder = folder.Parent)
        if (Path.Combine(folder.FullName, "src", "Content", "sound") is var sound && Directory.Exists(sound))
            return sound;
    throw new DirectoryNotFoundException("Start this inside the project.");
}
