using System.Diagnostics.CodeAnalysis;
using System.Text;
using Client.Tests.resources;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.social;

/// <summary>What players write, shown to the service that looks after it, which here stands on loopback.</summary>
public sealed class ModerationTests : ClientTest
{
    private const string Written = "Tea & rice = 7茶?";

    private readonly FileServer _service = new();
    private readonly INativeBridge _platform = NativeBridge.Current;

    public ModerationTests()
    {
        NativeBridge.Current = new Platform();
        SdkInterface sdk = new() { Data = new(1) };
        sdk.Data.SdkUId = "u1";
        Game.Use(sdk);
        Set("IsOpenYunDun", "1");
        Set("YunDunKey", "0123456789ABCDEF0123456789ABCDEF");
        UT_IniConfigSystem.Instance().Set("Url", "YUNDunUrl", _service.Url);
    }

    [Theory]
    [InlineData("""{"code":200,"msg":"ok"}""", true, false)]
    [InlineData("""{"code":"403","msg":"\u4e0d"}""", true, true)]
    [InlineData("""[200]""", false, false)]
    public void TheServiceSeesTheWholeTextAndItsAnswerLetsItThrough(string answer, bool isUsed, bool isToldOf)
    {
        if (!isUsed)
        {
            Errors.Expect("no answer that can be read");
        }

        _service.Files["1700"] = Encoding.UTF8.GetBytes(answer);
        Assert.Equal(isUsed, IsUsed());
        Assert.Equal(isToldOf, SYSInfoSystem.Instance()._toasts.Count == 1);

        Dictionary<string, string> sent = Assert.Single(_service.Queries).Split('&').Select(static part => part.Split('='))
            .ToDictionary(static part => part[0], static part => Uri.UnescapeDataString(part[1]));
        Assert.Equal(
            [("detectionMessage", Written), ("guid", "u1"), ("ostype", "1"),
                ("sign", Client.Md5Sum.Calc("guid=u1&key=0123456789ABCDEF0123456789ABCDEF"))],
            sent.Select(static part => (part.Key, part.Value)).Order());
        Assert.DoesNotContain(Logs, log => log.Contains(sent["sign"]) || log.Contains("detectionMessage"));
    }

    [Fact]
    public void WithoutAnAnswerTheTextIsNotUsed()
    {
        Errors.Expect("http request fail", "1700--no receive data");
        Assert.False(IsUsed());
        Assert.Equal(3, _service.Asked.Count);
    }

    [Fact]
    public void NobodyIsAskedWhereTheLawDoesNotWantIt()
    {
        Set("IsOpenYunDun", "0");
        Assert.True(IsUsed());
        Set("IsOpenYunDun", "1");
        NativeBridge.Current = _platform;
        Assert.True(IsUsed());
        Assert.Empty(_service.Asked);
    }

    public override void Dispose()
    {
        NativeBridge.Current = _platform;
        _service.Dispose();
        base.Dispose();
    }

    private static void Set(string key, string value) => UT_IniConfigSystem.Instance().Set("Chat", key, value);

    private bool IsUsed()
    {
        var (isUsed, isOver) = (false, false);
        Game.RunRoutine(Check());
        Assert.True(Within(10, () =>
        {
            Tick();
            return isOver;
        }));
        return isUsed;

        System.Collections.IEnumerator Check()
        {
            yield return Game.RunRoutine(Game.YunDunCheck(Game.Owner, Written, button => isUsed = button == Game.Owner));
            isOver = true;
        }
    }

    internal sealed class Platform : INativeBridge
    {
        public bool TryCall(string className, string method, object?[] arguments, [MaybeNull] out object? result)
        {
            result = method == "SdkGetGameID" ? 1700 : null;
            return true;
        }
    }
}
