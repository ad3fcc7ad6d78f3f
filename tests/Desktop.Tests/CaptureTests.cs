using Client;
using Engine;
using Xunit;

namespace Desktop.Tests;

public sealed class CaptureTests : ScreenTest
{
    [Fact]
    public void AKeptPictureHasNoHolesWhereNoWindowStands()
    {
        Camera.Clear = ClearKind.Depth;
        var capture = new SceneObject("capture").Add<UT_CaptureCamera>();
        capture.cam = Camera;
        capture.CaptureFullScreen("", -1, "mine", null);
        Draw();
        Assert.DoesNotContain(UT_CaptureCamera.GetCaptureTexture("mine")!.Pixels, static pixel => pixel.A < 255);
        Assert.Equal(ClearKind.Depth, Camera.Clear);
    }
}
