using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.city;

public sealed class ChatStripTests : MainScreenTest
{
    private string[] Lines => [.. Screen.m_kPanelChat!.m_kMainChatContentList.Where(static line => line.Owner.Active)
        .Select(static line => line.m_kLabContent.text)];

    [Fact]
    public void ShowsWhatTheServerSaysUnlessItsChannelIsOff()
    {
        Play("demo");
        Game.GetNetMsgSender()!.Send(new ChatMsg { iChatType = (int)EChatMsgType.CMT_World, strContent = "Ferry at noon #tea#" },
            ProtocolType.CHAT_MSG);
        Assert.True(Within(5, () => Lines[^1].Contains("[World] Demo[-] Ferry at noon", StringComparison.Ordinal)));
        Assert.DoesNotContain("#tea", Lines[^1]);
        Assert.True(Screen.m_kPanelChat!.m_kMainChatContentList[Lines.Length - 1].m_kTexFaceIcon.Owner.Active);

        Tap(nameof(UIMainChatPanel.m_kBtnConfig));
        Settle();
        Tap(nameof(UIChatChannelConfig.m_kBtnAll));
        Tap(nameof(UIChatChannelConfig.m_kBtnConfirm));
        Assert.Contains("Warden", Assert.Single(Lines));
        Tap(nameof(UIMainChatPanel.m_kClickPanel));
        Assert.Equal(FULLSCREENUI.UI_CHAT, Manager.GetStackTopUIType());
    }

    [Fact]
    public void WhoHidesTheWorldStillSeesWhatHisFriendSaid()
    {
        Play("demo");
        Say(EChatMsgType.CMT_Friend, "Tea?");
        foreach (int line in Enumerable.Range(0, 12))
        {
            Say(EChatMsgType.CMT_World, $"Noise {line}");
        }

        Screen.m_kPanelChat!.SetFilterList([(int)EChatMsgType.CMT_Friend]);
        Settle();
        Assert.Contains(Lines, static line => line.Contains("Tea?", StringComparison.Ordinal));
        Assert.DoesNotContain(Lines, static line => line.Contains("Noise", StringComparison.Ordinal));
        Assert.True(UIPromptManager.PromptOf(Screen.m_kPanelChat.m_kClickPanel)?.Active);

        static void Say(EChatMsgType channel, string text) => Receive(ProtocolType.CHAT_MSG,
            new ChatMsg { iChatType = (int)channel, iSrcID = 7, strSrcName = "Ke", strContent = text });
    }

    [Fact]
    public void TheTalkOfTheMartialLobbyStaysThere()
    {
        Play("demo");
        Receive(ProtocolType.CHAT_MSG,
            new ChatMsg { iChatType = (int)EChatMsgType.CMT_Kungfu, iSrcID = 7, strSrcName = "Ke", strContent = "Fists up" });
        Settle();
        Assert.NotEmpty(Lines);
        Assert.DoesNotContain(Lines, static line => line.Contains("Fists", StringComparison.Ordinal));
    }

    [Fact]
    public void KeepsTheNewestAndDropsRepeats()
    {
        SYSChat chat = SYSChat.Instance();
        foreach (int second in Enumerable.Range(1, 35).Append(35))
        {
            Receive(ProtocolType.CHAT_MSG, new ChatMsg
            {
                iChatType = (int)EChatMsgType.CMT_World,
                iSrcID = 7,
                strSrcName = "Ke",
                iChatTime = second,
                strContent = $"{second}",
            });
        }

        Assert.Equal(Enumerable.Range(6, 30),
            chat.GetChatRecords([EChatMsgType.CMT_World], 0)[0].msgList.Select(static line => (int)line.m_extraInfo.iChatTime));
        Assert.Equal(Enumerable.Range(26, 10), chat.GetMainChatMsg().Select(static line => (int)line.m_extraInfo.iChatTime));

        Receive(ProtocolType.CHAT_MSG, new ChatMsg { iSrcID = 105, strContent = "Ke|Nine Boats" });
        Assert.Equal("Ke has founded the guild Nine Boats.", chat.GetMainChatMsg()[^1].m_extraInfo.strContent);

        Receive(ProtocolType.SC_FRIEND_ASSET, new FriendAesst { kFriendAesst = [new FriendData { iPlayerID = 7 }] });
        Assert.True(chat.GetMsgState());
        Receive(ProtocolType.CHAT_MSG,
            new ChatMsg { iChatType = (int)EChatMsgType.CMT_Friend, iSrcID = 7, strSrcName = "Ke", strContent = "Tea?" });
        Assert.False(chat.GetMsgState());
    }
}
