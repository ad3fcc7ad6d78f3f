using System.Numerics;
using System.Text.Json;
using Client.Tests.ui;
using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.sdk;

/// <summary>What the systems and the share panel make of the platform's words.</summary>
public sealed class FriendSystemTests : WindowTest
{
    private readonly INativeBridge _bridge = NativeBridge.Current;

    private static SYSFriendSystemKK Kakao => SYSFriendSystemKK.Instance();

    private static SYSFriendSystem_Line Line => SYSFriendSystem_Line.Instance();

    public override void Dispose()
    {
        NativeBridge.Current = _bridge;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void AFriendStandsByHisStrongestCharacter()
    {
        UseChannel(1000);
        foreach (var (account, power) in new[] { ("A", 100), ("A", 300), ("B", 200), ("A", 50) })
        {
            Kakao.m_friendsAsset_KK.friendPlayers.Add(new FriendPlayer_KK { accountID = account, maxZhanli = power });
        }

        Assert.Equal([("A", 300), ("B", 200), ("A", 50)],
            Kakao.GetFriendRanks()!.Select(static player => (player.accountID, player.maxZhanli)));
        UseChannel(999);
        Assert.Null(Kakao.GetFriendRanks());
    }

    [Fact]
    public void ThePlatformsFriendsReplaceTheOldOnes()
    {
        UseChannel(1004);
        Deliver(nameof(SdkCallback.OnSdkGetFriends), """
            {"msg":"","appfriends":[],"friends":[{"user_id":"a","nickname":"Ara\nLee","profile_image_url":"","message_blocked":true,"supported_device":true,"invite_cooldown":"600"}],
            "giftRankInfo":[{"obj_id":"4","valid_time":"2001-09-09 01:46:40","target_value":10,"gift_action_item_id":"x","state":1},{"obj_id":"1","valid_time":"","target_value":3,"gift_action_item_id":"y","state":1},
            {"obj_id":"2","valid_time":"","target_value":5,"gift_action_item_id":"z","state":2}],"activityInfo":{"success_invite_num":4}}
            """);
        var asset = Kakao.m_friendsAsset_KK;
        var friend = asset.sdkFriends.Single();
        Assert.Equal(("Ara Lee", false, 600), (friend.nickname, friend.message_blocked, friend.invite_cooldown));
        Assert.Equal([3, 5, 10], asset.rankInfos.Select(static stage => stage.target_value));
        Assert.Equal((1_000_000_000, 4, 1),
            (asset.rankInfos[^1].valid_time, asset.activeInfo.success_invite_num, Kakao.nSdkFriendDirty));
    }

    [Theory]
    [InlineData(-14, "You cannot invite this friend now.")]
    [InlineData(-77, "The platform refused the request. Code: -77")]
    [InlineData(1, null)]
    public void RefusalsAreTold(int code, string? expected)
    {
        UseChannel(1000);
        Kakao.DealErrorMsg(code, "");
        Assert.Equal(expected is null ? [] : [expected], SYSInfoSystem.Instance()._toasts.Select(static toast => toast.Text));
    }

    [Fact]
    public void LineCountsCoolDownsFromNowAndLogsOutWhoIsNoLongerValid()
    {
        UseChannel(Channels.Line);
        Deliver(nameof(SdkCallback.OnSdkGetInvitableFriends), """
            {"msg":"","has_more_data":false,"invitable_friends":[{"line_id":"a","line_name":"Ara","line_profile_url":"","invite_cooldown":3600},{"line_id":"b","line_name":"Bo","line_profile_url":"","invite_cooldown":-1}]}
            """);
        var friends = Line.GetInvite().friends;
        Assert.Equal([CSVUtility.GetTimeStamp() + 3600, -1], friends.Values.Select(static friend => friend.invite_cooldown));
        Assert.Equal(["a", "b"], Line.GetInviteDirty());
        Assert.Equal((1, 1), (Line.GetInviteInitDirty(), Line.GetInviteInfoDirty()));

        // A refusal changes nothing.
        Deliver(nameof(SdkCallback.OnSdkGetInvitableFriends), """{"msg":""}""", -1);
        Assert.Equal((2, 1), (friends.Count, Line.GetInviteInitDirty()));

        // Logging out asks the platform for a new ticket first.
        var platform = new Ears();
        NativeBridge.Current = platform;
        Deliver(nameof(SdkCallback.OnSdkLoginValidityCheck), """{"msg":""}""");
        Assert.DoesNotContain("RefreshLaunchTicket", platform.Heard);
        Deliver(nameof(SdkCallback.OnSdkLoginValidityCheck), """{"msg":""}""", -1);
        Assert.Contains("RefreshLaunchTicket", platform.Heard);
    }

    [Fact]
    public void APictureGoesWhereTheChannelAllows()
    {
        var platform = new Ears();
        NativeBridge.Current = platform;
        var panel = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Share_Hide_Prefab", true, false)!.Get<UIShareHide>()!;
        Tick(3);

        // As newcomers have to type it.
        Assert.Equal(ConstString.LanFormat("UI_MyInvite_Code", SYSActivitySystem.Instance().GetInviteCode()),
            panel.m_kLabelCode.text);
        panel.RefreshUI(1);
        Assert.Equal(new Vector3(460, -155, 0), panel.m_kCode.Transform.LocalPosition);

        var place = panel.m_kNormal.Transform.LocalPosition.Y;
        panel.SetNormalParam("UI/Bg/Transparent", true, "Code 7", "LotteryShare", 20);
        panel.SetNormalParam("UI/Bg/Transparent", true, "", "LotteryShare", 20);
        Assert.Equal((place + 20, "Code 7"), (panel.m_kNormal.Transform.LocalPosition.Y, panel.m_kLabelCode.text));

        panel.SetShareBtns(null, new Vector3(601.5f, 400, 1));
        Tick(3);
        Assert.Equal([true, false, false], new[] { panel.m_kBtnShareLocal, panel.m_kBtnShareQQ, panel.m_kBtnWXAppMessage }
            .Select(static button => button.Active));
        panel.OnBtnShareClick(panel.m_kBtnShareLocal);
        Assert.DoesNotContain("LotteryShare", platform.Heard);
        panel.SetSharePicturePath("/pictures/me.png");
        panel.OnBtnShareClick(panel.m_kBtnShareLocal);
        Assert.Contains("LotteryShare localsave /pictures/me.png", platform.Heard);
    }

    private void UseChannel(int channel)
    {
        Game.GetSdk()!.Data = new(channel);
        Kakao.Init();
        Line.Init();
    }

    private static void Deliver(string callback, string data, int code = 0)
    {
        var receiver = Scenes.Find("CallbackObject") ?? new SceneObject("CallbackObject");
        receiver.GetOrAdd<SdkCallback>();
        receiver.SendHere(callback,
            JsonSerializer.Serialize(new Dictionary<string, object> { ["code"] = code, ["data"] = data }));
    }

    private sealed class Ears : INativeBridge, INamedCalls
    {
        public List<string> Heard { get; } = [];

        public bool TryCall(string className, string method, object?[] arguments, out object? result)
        {
            result = method == "SdkGetGameID" ? 0 : null;
            return true;
        }

        public object? Hear(string method, object?[] arguments)
        {
            Heard.Add(string.Join(' ', arguments.Prepend(method)));
            return null;
        }
    }
}
