using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.ui;

/// <summary>Watches and listeners that belong to a component.</summary>
public sealed class OwnerTests : ClientTest
{
    private readonly UIScriptBase _owner;

    public OwnerTests() => _owner = new SceneObject("Window").Add<UIScriptBase>();

    [Fact]
    public void AWatchDrawsAtOnceAndThenOnlyWhatHasMoved()
    {
        var counter = 0;
        List<int> drawn = [];
        _owner.Watch(() => counter, () => drawn.Add(counter));
        Tick(3);
        counter = 2;
        Tick(3);

        _owner.Owner.SetActive(false);
        counter = 3;
        Tick(3);
        counter = 4;
        _owner.Owner.SetActive(true);
        Tick(3);

        Scenes.Destroy(_owner);
        Tick();
        counter = 5;
        Tick(3);
        Assert.Equal([0, 2, 4], drawn);
    }

    [Fact]
    public void ListenersLeaveWithTheirOwner()
    {
        const int EventType = 7;
        List<string> heard = [];
        _owner.Listen<GameEvent>(ProtocolType.SC_MAIL_READ, answer => heard.Add(answer.strparam![0]));
        _owner.ListenToEvent(EventType, () => heard.Add("event"));
        _owner.Listen(MessageName.MN_UseGoods, () => heard.Add("broadcast"));

        Call();
        Scenes.Destroy(_owner.Owner);
        Tick();
        Call();

        Assert.Equal(["message", "event", "broadcast"], heard);

        static void Call()
        {
            Receive(ProtocolType.SC_MAIL_READ, new GameEvent { strparam = ["message"] });
            MessageDispatcher.Instance().ProcessEvent(EventType);
            MessageHelper.Broadcast(MessageName.MN_UseGoods);
        }
    }
}
