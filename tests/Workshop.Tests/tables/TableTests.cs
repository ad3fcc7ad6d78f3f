using System.Text;
using Shared;
using Xunit;

namespace Workshop.Tests.tables;

public sealed class TableTests : IDisposable
{
    private const string Mails =
        "Letters\n,,,,,,,,,CSVMailAttachment.nType,\nint,int,int,string,,string,,string,,int,int\nid,nType,nTextID,strTitle,strTitle.zh_CN,strText,strText.zh_CN,strSendName,strSendName.zh_CN,nAttachmentType,nAttachmentCount\n";
    private const string Resources =
        "Resources\n1..\nint,int,int,string,string,int[5],string,string,string,string,string,int,int\nid,nType,nSubType,strTitle,strDesc,sourceIds,strConSumeDesc,strBorder,strIconSmall,strIconBig,strIconHoliday,nResTapType,nRareFx\n";

    private readonly string _folder = Directory.CreateTempSubdirectory("tables").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void EveryLanguageGetsItsTextsInTheGamesForm()
    {
        var table = new TableSource(Write("CSVMail", Mails + "1,0,0,\"Rain, again\",又下雨了,A\\nB,甲\\n乙,null,,0,0\n"));

        Assert.Empty(table.Faults);
        Assert.Equal("1,0,0,\"Rain, again\",A\\nB,null,0,0", LastLine(table.Write("en")));
        Assert.Equal("1,0,0,又下雨了,甲\\n乙,null,0,0", LastLine(table.Write("zh_CN")));
        Assert.Equal("id,nType,nTextID,strTitle,strText,strSendName,nAttachmentType,nAttachmentCount",
            Encoding.UTF8.GetString(table.Write("en")).Split('\n')[3]);
    }

    [Fact]
    public void FaultsAreNamedWithTheirPlace()
    {
        Write("CSVResources", Resources + "1,2,0,Souls,,0,,,,,,0,0\n3,1,0,General,,0,,,,,,0,0\n");
        Write("CSVMailAttachment",
            "Attachments\n,,kind sParam,,\nint,int,int,string,int\nid,nType,nGoodsType,sParam,nGoodsCount\n1,7,2,0,5\n2,7,1,99,1\n3,7,5,0,1\n");
        Write("CSVTopListFistReward",
            $"Prizes\n,,,reward,reward\nint,int,int{string.Concat(Enumerable.Repeat(",string", 7))}\nid,nToptype,nGear,{string.Join(',', Enumerable.Range(1, 7).Select(i => "strReward" + i))}\n1,4,1,2|0|5,2|0,null,,,,\n");
        Write("CSVMail", Mails + string.Join('\n',
            "1,0,0,Rain,,B,乙,,,7,0",
            "2,0,0,{0} here,在此,B,乙,,,8,0",
            "2,0,0,Sun,晴,B,乙,,,x,0",
            "2,0,0,Sun,晴,B,乙,,,0,0",
            "9,0,0"));

        Write("CSVLoginFeedbackAward", "Awards\n,,,\nint,int,string,\nid,nAwardMail,strInfo,strInfo.zh_CN\n1,1,,\n");

        var tables = new TableSet(Directory.EnumerateFiles(_folder));
        var problems = new TableCheck(tables, []).Problems().Select(problem => problem[(_folder.Length + 1)..])
            .Order(StringComparer.Ordinal);

        Assert.Equal(
        [
            "CSVLoginFeedbackAward.csv:2: nAwardMail names letters, so its cells must be CSVMail",
            "CSVMail.csv:5: strTitle lacks the text for zh_CN",
            "CSVMail.csv:6: nAttachmentType: CSVMailAttachment.nType has no 8",
            "CSVMail.csv:6: strTitle has different placeholders in each language",
            "CSVMail.csv:7: nAttachmentType: The input string 'x' was not in a correct format.",
            "CSVMail.csv:8: the id 2 is taken",
            "CSVMail.csv:9: 3 cells instead of 11",
            "CSVMailAttachment.csv:6: nGoodsType: CSVCard has no row 99",
            "CSVMailAttachment.csv:7: nGoodsType: CSVResources has no reward of type 5",
            "CSVResources.csv:6: the ids must run from 1 without gaps",
            "CSVTopListFistReward.csv:5: strReward2: \"2|0\" is not a reward such as 2|0|500",
        ], problems);
    }

    [Fact]
    public void ANewColumnWithoutItsFieldIsToldAlone()
    {
        Write("CSVMail", Mails + "1,0,0,Rain,雨,B,乙,,,7,0\n");
        Write("CSVMailAttachment",
            "Attachments\n,,,,,\nint,int,int,string,int,int\nid,nType,nGoodsType,sParam,nGoodsCount,nNew\n1,7,2,0,5,0\n");

        var tables = new TableSet(Directory.EnumerateFiles(_folder));
        Assert.Contains("build first", Assert.Single(CheckCommand.Problems([() => new TableCheck(tables, [])])));
    }

    private static string LastLine(byte[] table) => Encoding.UTF8.GetString(table).TrimEnd('\n').Split('\n')[^1];

    private string Write(string table, string text)
    {
        var file = Path.Combine(_folder, table + ".csv");
        File.WriteAllText(file, text);
        return file;
    }
}
