using Engine;
using Shared;
using Xunit;

namespace Client.Tests.net;

public sealed class EventTests : ClientTest
{
    private readonly List<string> _calls = [];

    [Fact]
    public void ABroadcastKeepsTheListenersItBeganWith()
    {
        void Second() => _calls.Add("second");
        void First()
        {
            _calls.Add("first");
            MessageHelper.RemoveListener(MessageName.MN_SETSERVERTIME, Second);
            MessageHelper.AddListener(MessageName.MN_SETSERVERTIME, () => _calls.Add("late"));
        }

        MessageHelper.AddListener(MessageName.MN_SETSERVERTIME, First);
        MessageHelper.AddListener(MessageName.MN_SETSERVERTIME, Second);
        MessageHelper.Broadcast(MessageName.MN_SETSERVERTIME);
        Assert.Equal(["first", "second"], _calls);
        MessageHelper.Broadcast(MessageName.MN_SETSERVERTIME);
        Assert.Equal(["first", "second", "first", "late"], _calls);
    }

    [Fact]
    public void ListenersOfAnotherFormAreRefused()
    {
        Errors.Expect("message-MN_CAPTURE_SCREEN failed");
        MessageHelper.AddListener<int>(MessageName.MN_CAPTURE_SCREEN, number => _calls.Add($"{number}"));
        MessageHelper.AddListener(MessageName.MN_CAPTURE_SCREEN, () => _calls.Add("wrong"));
        MessageHelper.Broadcast(MessageName.MN_CAPTURE_SCREEN);
        MessageHelper.Broadcast(MessageName.MN_CAPTURE_SCREEN, 5);
        Assert.Equal(["5"], _calls);
        Assert.Equal(2, Logs.Count(static l => l.StartsWith("[MessageHelper]", StringComparison.Ordinal)));
    }

    [Fact]
    public void DestroyedScreensHearNothing()
    {
        Errors.Expect("LocalData", "Uab list not exist", "UI_CAMERA_Prefab");
        TestGame screen = new SceneObject("screen").Add<TestGame>();
        MessageHelper.AddListener(MessageName.MN_SETSERVERTIME, screen.OnConnectionLost);
        Scenes.DestroyNow(screen.Owner);
        MessageHelper.Broadcast(MessageName.MN_SETSERVERTIME);
        Assert.False(screen._resetRequested);
    }

    [Fact]
    public void AFailingHandlerEndsItsOwnMessageAlone()
    {
        Errors.Expect("HandlerMsg:5");
        MessageDispatcher dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditMsgFunc(5, (id, _) => _calls.Add($"a{id}"));
        dispatcher.RegeditMsgFunc(5, (_, _) => throw new InvalidOperationException("broken"));
        dispatcher.RegeditMsgFunc(5, (_, _) => _calls.Add("never"));
        dispatcher.RegeditMsgFunc(6, (_, _) => _calls.Add("b"));
        dispatcher.ProcessMsg(5, Stream.Null);
        dispatcher.ProcessMsg(6, Stream.Null);
        dispatcher.ProcessMsg(7, Stream.Null);
        Assert.Equal(["a5", "b"], _calls);
        Assert.Contains(Logs, static l => l.StartsWith("HandlerMsg:5 error:", StringComparison.Ordinal) && l.Contains("broken"));
    }

    [Fact]
    public void AnAttacherListensUntilItIsDisposed()
    {
        using (new GameEventAttacher((int)EGameEvent.GE_ServerTime, () => _calls.Add("told")))
        {
            MessageDispatcher.Instance().ProcessEvent((int)EGameEvent.GE_ServerTime);
        }

        MessageDispatcher.Instance().ProcessEvent((int)EGameEvent.GE_ServerTime);
        Assert.Equal(["told"], _calls);
    }
}
