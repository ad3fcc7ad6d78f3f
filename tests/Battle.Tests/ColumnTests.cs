using System.Reflection;
using Shared;
using Xunit;

namespace Battle.Tests;

/// <summary>Both ends get their rules from the tables by one mapping; no column may take another's place in it.</summary>
public sealed class ColumnTests
{
    [Fact]
    public void Each_column_means_something_of_its_own()
    {
        Check(Meanings<CSVPassiveSkill.Item>((rules, row) => rules.Add(row), static rules => [rules.Passives.Values.Single()]));
        Check(Meanings<CSVBattleWeather.Item>((rules, row) => rules.Add(row), static rules => [rules.Weathers.Values.Single()]));
        Check(Meanings<CSVDamageFormula.Item>((rules, row) => rules.Add(row), static rules => [rules.Damage]));
        Check(Meanings<CSVSkillCondition.Item>((rules, row) => rules.Add(row), static rules => [rules.Conditions.Values.Single()]));
        Check(Skills());

        static void Check(List<(string Column, string Rule)> meanings)
        {
            Assert.True(meanings.Count > 10);
            Assert.Equal(meanings.Count, meanings.DistinctBy(static meaning => meaning.Column).Count());
            Assert.Equal(meanings.Count, meanings.DistinctBy(static meaning => meaning.Rule).Count());
        }
    }

    [Fact]
    public void Both_parts_of_a_skill_are_read_alike()
    {
        var parts = Skills().ToLookup(static meaning => meaning.Rule[0], static meaning =>
            (meaning.Column.Replace("Main", "", StringComparison.Ordinal).Replace("Sub", "", StringComparison.Ordinal), meaning.Rule[1..]));
        Assert.Equal(parts['0'].Order(), parts['1'].Order());
    }

    private static List<(string Column, string Rule)> Skills() =>
        Meanings<CSVSkill.Item>((rules, row) => rules.Add(row), static rules => rules.Skills.Values.Single().Parts);

    /// <summary>Which values of the rules change with each number of a row.</summary>
    private static List<(string Column, string Rule)> Meanings<T>(Action<RuleSet, T> add, Func<RuleSet, object[]> read) where T : new()
    {
        const int longest = 6;
        var columns = typeof(T).GetFields().Where(static field => field.Name != "id").ToList();
        var plain = Read(Row());
        return
        [
            .. from column in columns
               where column.FieldType != typeof(string)
               from place in Enumerable.Range(0, column.FieldType.IsArray ? longest : 1)
               from changed in Read(With(column, place)).Except(plain)
               select ($"{column.Name}{place}", changed.Name),
        ];

        T Row()
        {
            var row = new T();
            foreach (var column in columns)
            {
                column.SetValue(row, column.FieldType == typeof(string) ? ""
                    : column.FieldType.IsArray ? Array.CreateInstance(column.FieldType.GetElementType()!, longest)
                    : Convert.ChangeType(0, column.FieldType, null));
            }

            return row;
        }

        T With(FieldInfo column, int place)
        {
            var row = Row();
            if (column.GetValue(row) is Array numbers)
            {
                numbers.SetValue(Convert.ChangeType(1, column.FieldType.GetElementType()!, null), place);
            }
            else
            {
                column.SetValue(row, Convert.ChangeType(1, column.FieldType, null));
            }

            return row;
        }

        List<(string Name, string Value)> Read(T row)
        {
            var rules = new RuleSet();
            add(rules, row);
            return
            [
                .. from rule in read(rules).Index()
                   from property in rule.Item.GetType().GetProperties()
                   select ($"{rule.Index}{property.Name}", $"{property.GetValue(rule.Item)}"),
            ];
        }
    }
}
