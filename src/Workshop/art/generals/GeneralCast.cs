using System.Globalization;

namespace Workshop;

/// <summary>Everybody of the roster: one row a person, one column a feature. Columns are found by name.</summary>
public static class GeneralCast
{
    static readonly string[] Kingdoms = ["Ye", "Cang", "Lan", "Mo", "none"];
    static readonly Dictionary<string, string> ArmGlyphs = new()
    {
        ["spear"] = "spears",
        ["archer"] = "bow-arrow",
        ["cavalry"] = "horse-head",
    };
    public const string File = "content/art/roster.tsv";

    const int YoungUntil = 20,
        OldFrom = 56;

    static readonly string[] Lines = System.IO.File.ReadAllLines(Checkout.File(File));

    public static readonly General[] Everyone = Read();

    public static General[] Of(string kind) => Everyone.Where(general => general.Kind == kind).ToArray();

    public static General WithId(int id) => Everyone.First(general => general.Id == id);

    /// <summary>The row of the person with that number under its headings; empty for any other word.</summary>
    public static string RowOf(string id) =>
        Array.FindIndex(Everyone, general => $"{general.Id}" == id) is >= 0 and var place
            ? Lines[0] + Lines[place + 1]
            : "";

    static General[] Read()
    {
        var columns = Lines[0].Split('\t');
        return [.. Checkout.Rows(File, columns.Length).Select(line =>
        {
            try
            {
                return Parse(columns.Zip(line.Cells).ToDictionary());
            }
            catch (Exception failure) when (failure is ArgumentException or FormatException or KeyNotFoundException)
            {
                throw new InvalidDataException($"{line.Where}: {failure.Message}", failure);
            }
        })];
    }

    static General Parse(Dictionary<string, string> row)
    {
        T Word<T>(string column)
            where T : struct => Enum.Parse<T>(row[column]);
        uint Color(string column) => uint.Parse(row[column], NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        static int Whole(string cell) => int.Parse(cell, CultureInfo.InvariantCulture);
        float Number(string column) => float.Parse(row[column], CultureInfo.InvariantCulture);

        var names = row["name_en"].Split(", ");
        int quality = Whole(row["quality"]),
            age = Whole(row["age"]);
        return new General(
            names[0],
            quality,
            Array.IndexOf(Kingdoms, row["kingdom"]),
            quality,
            Whole(row["face"]),
            Color("skin"),
            Color("hair_colour"),
            Word<Hair>("hair_style"),
            Word<Beard>("beard"),
            Word<Headgear>("helm"),
            Word<Armor>("armour"),
            Color("armour_colour"),
            Color("cape"),
            Word<Weapon>("weapon"),
            Number("turn"),
            Number("mood"),
            row["gender"] == "female",
            Word<Mark>("mark"),
            ArmGlyphs[row["arm"]],
            8 + quality * 12,
            Color("eye_colour"),
            Word<Eyes>("eyes"),
            Word<Brows>("brows"),
            Word<Nose>("nose"),
            Word<Mouth>("mouth"),
            age <= YoungUntil ? Age.Young
                : age >= OldFrom ? Age.Old
                : Age.Adult
        )
        {
            Id = Whole(row["id"]),
            Kind = row["kind"],
            Chinese = row["name_zh"],
            Epithet = names.Length > 1 ? names[1] : "",
            Pose = Word<Pose>("pose"),
            Extras = row["extras"].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<Extra>).ToArray(),
        };
    }
}
