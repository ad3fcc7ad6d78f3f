using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests;

/// <summary>What every other test relies on.</summary>
public sealed class FixtureTests
{
    [Theory]
    [InlineData("handler", "planted")]
    [InlineData("frame", "planted")]
    [InlineData("script", "planted")]
    [InlineData("text", "There is no text Planted")]
    [InlineData("picture", "UI/Planted")]
    public void AnErrorThatWasNotAnnouncedFailsTheTest(string where, string complaint)
    {
        var test = new Subject();
        test.Break(where);
        Assert.Contains(complaint, Assert.ThrowsAny<Exception>(test.Dispose).Message);
    }

    [Fact]
    public void AnAnswerComesInTheNextFrameAndBothClocksFollowTheSteps()
    {
        using var test = new Subject();
        test.KeepsStep();
    }

    private sealed class Subject : MainScreenTest
    {
        public void Break(string where)
        {
            Play("demo");
            switch (where)
            {
                case "handler":
                    MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_MAIL_BASE_INFO,
                        static (_, _) => throw new InvalidOperationException("planted"));
                    Command("mail 1");
                    break;
                case "frame":
                    GameLoop.Post(static () => throw new InvalidOperationException("planted"));
                    break;
                case "script":
                    ScriptMgr.Instance().CallScript("error", "planted");
                    break;
                case "text":
                    ConstString.Lan("Planted");
                    break;
                case "picture":
                    TVG.ResourceMgr.SyncLoadTexture("UI/Planted", false);
                    break;
            }

            Tick();
        }

        public void KeepsStep()
        {
            Play("demo");
            ulong before = UT_TimeSystem.Instance().GetServerTime();
            Tick(300, 0.3f);
            Assert.InRange(UT_TimeSystem.Instance().GetServerTime() - before, 89UL, 91UL);

            Game.GetNetMsgSender()!.Send(new GMClientUpdateRequest { strparam = ["time 1"] }, ProtocolType.GM_CS_REQ_CMD);
            Tick(1, 0);
            Assert.InRange(UT_TimeSystem.Instance().m_uiServerTime - before, 3689UL, 3692UL);
        }
    }
}
