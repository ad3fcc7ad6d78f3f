using System.Text;
using System.Text.RegularExpressions;
using Shared;
using Xunit;

namespace Shared.Tests;

public sealed class TableTests : IDisposable
{
    private readonly List<string> _errors = [];

    public TableTests() => TableLoader.LogError = _errors.Add;

    public void Dispose() => CSVSample.Release();

    [Fact]
    public void ReadsEveryColumnTypeInFileOrder()
    {
        var table = Load(
            "\uFEFFh\nh\r\nh\nid,name,nCosts,nSpeaker,fRate,bShown\n7,\"x, y\", 1 | 2 |3, -4 ,2.5,1\r\n5, a\\nb ,9,0,1e2,0");

        Assert.Empty(_errors);
        Assert.Equal([7, 5], table.m_kItems.Keys);
        var first = table.GetItem(7)!;
        Assert.Equal("x, y", first.name);
        Assert.Equal([1, 2], first.nCosts);
        Assert.True(first.bShown);
        Assert.Equal([9, 0], table.GetItem(5)!.nCosts);
        Assert.True(table.Gete(5, out var name));
        Assert.Equal("a\nb", name);
        Assert.True(table.GetnSpeaker(7, out var speaker));
        Assert.Equal(-4, speaker);
        Assert.True(table.GetRate(5, out var rate));
        Assert.Equal(100, rate);
        Assert.False(table.Gete(8, out name));
        Assert.Equal("", name);
        Assert.Null(CSVSample._asset);
    }

    [Theory]
    [InlineData("2,b", "ColumnNum is not equal in line 5 of CSVSample: 2 != 6", "Column is less than 3 in Line 5 CSVSample", "CSVSample load failed", "*", "Error in CSVSample ID:2 colName:nCosts ")]
    [InlineData("1,b,1,1,1,1", "The id 1 is duplicated in CSVSample, line 5", "CSVSample load failed", "*", "Error in CSVSample ID:1 colName:bShown ")]
    [InlineData("2,b,,1,1,1", "CSVSample load failed", "*", "Error in CSVSample ID:2 colName:nCosts ")]
    [InlineData("2,b,1,1.5,1,1", "CSVSample load failed", "*", "Error in CSVSample ID:2 colName:nSpeaker ")]
    [InlineData("2,b,1,3000000000,1,1", "CSVSample load failed", "*", "Error in CSVSample ID:2 colName:nSpeaker ")]
    [InlineData("", "ColumnNum is not equal in line 5 of CSVSample: 1 != 6", "CSVSample load failed", "*", "Error in CSVSample ID: colName:id ")]
    public void KeepsTheRowsBeforeAFailure(string row, params string[] messages)
    {
        var table = Load($"h\nh\nh\nid,name,nCosts,nSpeaker,fRate,bShown\n1,a,1,1,1,1\n{row}\n3,c,1,1,1,1");

        Assert.Equal([1], table.m_kItems.Keys);
        Assert.Equal(messages.Length, _errors.Count);
        Assert.All(messages.Zip(_errors), pair => Assert.True(pair.First == "*" || pair.First == pair.Second, pair.Second));
    }

    [Fact]
    public void AFileWithoutColumnLineFails()
    {
        Assert.Empty(Load("h\nh\nh").m_kItems);
        Assert.Equal("Error in CSVSample ID: colName: ", _errors[^1]);
        Assert.Equal(3, _errors.Count);
    }

    [Fact]
    public void AReleasedTableNeedsNewBytes()
    {
        Load("h\nh\nh\nid\n");
        CSVSample.Release();
        _errors.Clear();

        Assert.Empty(CSVSample.Instance().m_kItems);
        Assert.Equal(["_asset is null in InitCSV, the reason may be that CsvManager doesn't contain CSVSample"], _errors);
    }

    [Fact]
    public void TheServersTablesAreItsOwn()
    {
        var client = Load("h\nh\nh\nid,name,nCosts,nSpeaker,fRate,bShown\n1,client,1,1,1,1");
        CSVSample? server = null;
        var loop = new Thread(() =>
        {
            TableSide.Server = _ => Encoding.UTF8.GetBytes("h\nh\nh\nid,name,nCosts,nSpeaker,fRate,bShown\n1,server,1,1,1,1");
            CSVSample.Instance();
            CSVSample.Release();
            server = CSVSample.Instance();
        });
        loop.Start();
        loop.Join();

        Assert.Equal("server", server!.GetItem(1)!.name);
        Assert.Same(client, CSVSample.Instance());
        Assert.Equal("client", client.GetItem(1)!.name);
    }

    [Theory]
    [InlineData("a,,b", "a", "", "b")]
    [InlineData("a,b,", "a", "b", "")]
    [InlineData("", "")]
    [InlineData("\"a\"b,c", "a", "b", "c")]
    [InlineData("x,\"y\",", "x", "y", "")]
    [InlineData("1,\"say \"\"hi\"\" now\",2", "1", "say \"\"hi\"\" now", "2")]
    [InlineData("a\"b,\"c", "a\"b", "\"c")]
    public void SplitsALine(string line, params string[] fields) => Assert.Equal(fields, CSVReader.SplitCsvLine(line));

    // The splitter stands in for this expression, which is too slow. Both must agree on every line.
    [Fact]
    public void SplitsAsTheExpressionDoes()
    {
        var expression = new Regex("""(((?<x>(?=[,\r\n]+))|"(?<x>([^"]|"")+)"|(?<x>[^,\r\n]+)),?)""",
            RegexOptions.ExplicitCapture);
        var random = new Random(1);
        for (var i = 0; i < 300_000; i++)
        {
            var line = "\"" + new string(random.GetItems("\"\"\",,ab\\n ".AsSpan(), random.Next(12)));
            var fields = expression.Matches(line).Select(match => match.Groups["x"].Value.Replace(@"\n", "\n")).ToList();
            if (line.EndsWith(','))
            {
                fields.Add("");
            }

            Assert.Equal(fields, CSVReader.SplitCsvLine(line));
        }
    }

    private static CSVSample Load(string text)
    {
        CSVSample._asset = Encoding.UTF8.GetBytes(text);
        CSVSample.IsLoaded = true;
        return CSVSample.Instance();
    }
}
