using System.Net;
using Engine;
using Widgets;
using Xunit;

namespace Client.Tests.sdk;

public sealed class DeviceTests : ClientTest
{
    // 65,500 pixels wide and high, in 68 bytes.
    private const string Vast = "iVBORw0KGgoAAAANSUhEUgAA/9wAAP/cCAYAAACTVxYbAAAAC0lEQVR4nGNggAAAAAgAAbdYc5UAAAAASUVORK5CYII=";
    private const string Dot = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";

    private readonly INativeBridge _bridge = NativeBridge.Current;

    public override void Dispose()
    {
        NativeBridge.Current = _bridge;
        WebCall.Handler = null;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Theory]
    [InlineData(30, 120, 0.25f)]
    [InlineData(null, 100, 0)]
    [InlineData(50, null, 0)]
    public void TheBatteryIsAPartOfItsScale(int? level, int? scale, float expected)
    {
        NativeBridge.Current = new Phone { ["level"] = level, ["scale"] = scale };
        Assert.Equal(expected, Platform.GetBatteryLevel());
    }

    [Fact]
    public void TheLastAlertIsAnswered()
    {
        List<string> heard = [];
        Platform.ShowAlertBoxOkCancel("", "One", "Yes", "No", button => heard.Add($"one {button}"));
        Platform.ShowAlertBoxAndExit(button => heard.Add($"two {button}"));
        new SceneObject("CallbackObject").Add<SdkCallback>().OnAlertDialogReturn("1");
        Assert.Equal(["two 1"], heard);
    }

    [Fact]
    public void AnAccountMadeInAnotherWindowStaysInTheList()
    {
        Prefs.InMemory = false;
        var accounts = new LocalAccounts();
        accounts.LogIn("papa");
        File.WriteAllText(Path.Combine(Device.PersistentFolder, "prefs.json"), """{ "LocalAccounts": "skid|papa|" }""");
        accounts.LogIn("aunt");
        Assert.Equal(["aunt", "kid", "papa"], LocalAccounts.Names.Take(3));
    }

    [Theory]
    [InlineData("iPhone5,2", DeviceUtils.IphoneGeneration.iPhone5)]
    [InlineData("iPad3,4", DeviceUtils.IphoneGeneration.iPad4)]
    [InlineData("iPad3,1", DeviceUtils.IphoneGeneration.iPad3)]
    [InlineData("Pixel", DeviceUtils.IphoneGeneration.Unknown)]
    [InlineData(null, DeviceUtils.IphoneGeneration.Unknown)]
    public void ModelsAreKnownByTheirBeginning(string? model, DeviceUtils.IphoneGeneration expected) =>
        Assert.Equal(expected, DeviceUtils.GenerationOf(model));

    [Fact]
    public void APictureIsFetchedOnceAndOnlyTheLastAddressShows()
    {
        var web = new Web();
        WebCall.Handler = web;
        var (first, second) = (Make(), Make());
        first.url = "http://faces/slow";
        first.url = "http://faces/one";
        first.url = "http://faces/one";
        Assert.False(first.finish);
        Assert.True(Within(5, () => first.finish));
        Assert.Equal("http://faces/one", first.Owner.Get<UIPicture>()!.material!.MainTexture!.Name);

        // It is known now.
        second.url = "http://faces/one";
        Assert.True(second.finish);
        Assert.Equal(1, web.Asked("/one"));

        foreach (var refused in new[] { "/broken", "/vast", "/torn" })
        {
            second.url = "http://faces" + refused;
            Assert.True(Within(5, () => web.Asked(refused) == 1 && !WebCall.AnyUnderWay));
            Tick(3);
            Assert.False(second.finish);
            Assert.False(second.Owner.Get<UIPicture>()!.Enabled);
        }

        static GetWebImage Make() => new SceneObject("Face").Add<GetWebImage>();
    }

    [Fact]
    public void NamedCallsReachNoPlatformThatDoesNotKnowThem()
    {
        var phone = new Phone();
        NativeBridge.Current = phone;
        var sdk = Game.GetSdk()!;
        sdk.CallSdkMethod("OvKakaoGetFriends");
        Assert.Equal((false, -1, ""), (sdk.CallSdkMethodReturnBool("HasFacebook"), sdk.CallSdkMethodReturnInt("Any", 1),
            sdk.CallSdkMethodReturnString("Any", "words")));
        Assert.Equal(0, phone.Calls);
    }

    private sealed class Phone : Dictionary<string, int?>, INativeBridge
    {
        public int Calls { get; private set; }

        public bool TryCall(string className, string method, object?[] arguments, out object? result)
        {
            Calls++;
            result = arguments.Length > 0 && arguments[0] is string name && TryGetValue(name, out var value) ? value : null;
            return true;
        }
    }

    private sealed class Web : HttpMessageHandler
    {
        private readonly System.Collections.Concurrent.ConcurrentQueue<string> _asked = [];

        public int Asked(string path) => _asked.Count(path.Equals);

        protected override async Task<HttpResponseMessage> SendAsync(
            HttpRequestMessage request, CancellationToken cancellationToken)
        {
            _asked.Enqueue(request.RequestUri!.AbsolutePath);
            if (request.RequestUri.AbsolutePath == "/slow")
            {
                await Task.Delay(50, cancellationToken);
            }

            var path = request.RequestUri.AbsolutePath;
            var picture = Convert.FromBase64String(path == "/vast" ? Vast : Dot);
            return path == "/broken"
                ? new(HttpStatusCode.NotFound)
                : new(HttpStatusCode.OK) { Content = new ByteArrayContent(path == "/torn" ? picture[..45] : picture) };
        }
    }
}
