using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.devtools;

public sealed class ServerCommandTests : MainScreenTest
{
    [Fact]
    public void TheServerDoesWhatADeveloperTypes()
    {
        Play("early", bots: 1);
        Game.ShowCommandHelper(true);
        Tick(2);
        var panel = Assert.Single(Scenes.All<CommandHelper>()).CmdPanel;
        panel.SetActive(true);
        var field = panel.GetBelow<UICmd>()!.Owner;
        var money = SYSInfoSystem.Instance().GetResourceNum(ERewardType.RT_Money, 0);

        Send($"give {(int)ERewardType.RT_Money} 0 1000");
        Assert.Equal(money + 1000, SYSInfoSystem.Instance().GetResourceNum(ERewardType.RT_Money, 0));

        // About the player himself: his number goes in behind the command.
        Send("bot qq");
        Assert.Equal($"{PlayerData.Instance().GetPlayerID()} qq",
            PlayerData.Instance().GetDataObject<ChatMsg>(DataTypeIndex.DTI_ChatMsg)!.strContent);

        void Send(string command)
        {
            field.SetActive(true);
            var input = field.Get<UITextInput>()!;
            input.value = command;
            Tap("UICmd.m_kConfirm");
            Assert.Equal((false, ""), (field.Active, input.value));
        }
    }
}
