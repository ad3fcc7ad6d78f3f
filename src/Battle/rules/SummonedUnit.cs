namespace Battle;

/// <summary>A unit that a skill calls, with shares of its caster's values in percent.</summary>
public sealed record SummonedUnit(int CsvId, int MiliType, int Force, int Intelligence, int Troops, int Tactic, int Rounds)
{
    /// <summary>Reads units written as id-type-force-intelligence-troops-tactic-rounds and joined by bars.</summary>
    public static IReadOnlyList<SummonedUnit> Read(string? text)
    {
        var units = new List<SummonedUnit>();
        foreach (var unit in (text ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = unit.Split('-');
            int Part(int at) => SkillPart.Number(parts, at);
            if (Part(0) > 0)
            {
                units.Add(new SummonedUnit(Part(0), Part(1), Part(2), Part(3), Part(4), Part(5), Part(6)));
            }
        }

        return units;
    }
}
