using Client.Tests.city;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.EChatMsgType;

namespace Client.Tests.social;

/// <summary>
/// Every channel in which players speak carries a line to the server and back,
/// once the player is where it is heard.
/// </summary>
public sealed class ChannelTests : MainScreenTest
{
    private const int Bots = 60;

    private static UIChat Chat => Window<UIChat>(FULLSCREENUI.UI_CHAT);

    [Theory]
    [InlineData(CMT_World)]
    [InlineData(CMT_Group)]
    [InlineData(CMT_NewPlayer)]
    [InlineData(CMT_Global_World)]
    [InlineData(CMT_Team)]
    [InlineData(CMT_Date)]
    [InlineData(CMT_Country)]
    [InlineData(CMT_AllCountry)]
    [InlineData(CMT_TeamFight)]
    [InlineData(CMT_Kungfu)]
    public void ALineComesBackInItsChannel(EChatMsgType channel)
    {
        Play("demo", Bots);
        GoWhereItIsHeard(channel);
        var chat = Manager.ShowUI(FULLSCREENUI.UI_CHAT, false, 0, 0, null, null)!.Get<UIChat>()!;
        chat.SetDefaultChannel(channel, null);
        if (chat.IsNotForUIMain((int)channel))
        {
            chat.SetChannelList([channel]);
        }

        Settle();
        Assert.Equal((int)channel, Chat.m_nSelectChannleType);
        Chat.m_kWordInput.value = "Can you hear me?";
        Tap("m_kBtnSendTextMsg");
        Settle();
        Assert.Contains(Chat.m_kChatContentPanel.m_kContentList,
            static row => row.Owner.Active && row.m_kLabContent.text == "Can you hear me?");
    }

    private void GoWhereItIsHeard(EChatMsgType channel)
    {
        if (ChatRules.Flyers(channel, static (_, _, usual) => usual) is > 0 and var price)
        {
            Command($"give {(int)ERewardType.RG_NORMAL} {ChatRules.Flyer} {price}");
            Settle();
            Tap("m_kBtnClose");
        }

        switch (channel)
        {
            case CMT_Team:
                SYSGuildTeamBattleSystem.Instance().OnReqCreateTeam();
                break;
            case CMT_Date:
                SYSDate.Instance().OnReqRoom(EDateOP.ED_ENTER_ROOM, 128, (int)EDateEnter.EDE_FIGHT);
                break;
            case CMT_Kungfu:
                SYSKungfuSystem.Instance().SendLobbyUIRequest((int)KUNGFU_UI_TYPE.EK_UI_OPEN);
                break;
            case CMT_TeamFight:
                // Only this season's camp is open. The scripts, which aren't here, keep the player's own team.
                foreach (var camp in CSVBanditLevel.Instance().m_kItems.Values.Where(static camp => camp.nIndex == 1))
                {
                    Wire.Send(new GameEvent
                    {
                        eventtype = (int)ETeamOperation.Found,
                        intparam = [(int)ETeamType.Bandits, camp.nLevel, 0],
                    }, ProtocolType.CS_TEAM);
                }

                SYSBuzhen.Instance().SetGeneralTeamInfo((int)ETeamType.Bandits, new OneTeam());
                break;
        }

        Settle();
    }
}
