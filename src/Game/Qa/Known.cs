/*
 * Turns the config tables into lines of a number, a space and a name, and turns a chosen line back
 * into numbers through Ids. The lists are lazy, so rows are formatted anew whenever one is walked.
 */
using Emberhold.Config;

namespace Emberhold.Qa;

/// <summary>Units to choose from: "3005 Ora".</summary>
internal static class Known
{
    /// <summary>
    /// Ids compares a field's text with this word, then skips the field's first choice, so a list
    /// that offers it must have it in front.
    /// </summary>
    public const string All = "All";

    /// <summary>The best ones first.</summary>
    public static IEnumerable<string> Heroes =>
        Tables.GetAllHeroStatsBaseInfo().Reverse().Select(row => $"{row.Id} {LocalizeUtils.GetNameHero(row.Id)}");

    public static IEnumerable<string> Eidolons =>
        Table<EidolonBaseStatConfig>().EidolonBaseStats.Select(row => $"{row.Id} {LocalizeUtils.GetNameEidolon(row.Id)}");
    public static IEnumerable<string> Pets =>
        Table<PetBaseStatConfig>().PetBaseStats.Select(row => $"{row.Id} {LocalizeUtils.GetNamePet(row.Id)}");
    /// <summary>
    /// Some rows of the enemy table carry eidolon ids, and those take their name from the eidolons.
    /// </summary>
    public static IEnumerable<string> Enemies =>
        Table<EnemyBaseStatConfig>()
            .EnemyBaseStats.Select(row =>
                $"{row.Id} {(Utils.IsIdEidolon(row.Id) ? LocalizeUtils.GetNameEidolon(row.Id) : LocalizeUtils.GetNameEnemy(row.Id))}"
            );

    /// <summary>
    /// Bosses are found by trying the ids 20001 to 20099 and keeping those that have stats; a boss
    /// with a higher id would not be listed.
    /// </summary>
    public static IEnumerable<string> Bosses =>
        Enumerable
            .Range(20_001, 99)
            .Where(id => Tables.GetBossStats(id) != null)
            .Select(id => $"{id} {LocalizeUtils.GetNameBoss(id)}");

    /// <summary>The numbers that are meant by a choice: one, or with "All" every one.</summary>
    public static IEnumerable<int> Ids(this Field field) =>
        field.Text == All ? field.Look().Skip(1).Select(Field.NumberOf) : [field.Number];

    private static T Table<T>()
        where T : BaseConfig => Tables.GetData<T>();
}
