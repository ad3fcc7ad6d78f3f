using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using static Shared.EActivityType;

namespace Client;

/// <summary>Where the button leads: to a window, to somebody in the city, or to friends.</summary>
public partial class UIActivityPanel3
{
    private const int ByInvitation = -10000;
    private const int OfActivity = 4;
    private const float PictureBelow = 20;

    // Only the invitation itself: whatever is on the screen stays off the picture.
    private const int Captured = 1 << (int)EnumDefines.ELayer.Hiden;

    private static readonly Vector3 _pictureSize = new(711, 401, 1);
    private static readonly Vector3 _besideTheName = new(230, -9, 0);

    public void OnJoin(SceneObject? go)
    {
        if (m_kActivityItem is not { } row)
        {
            return;
        }

        switch ((EActivityType)row.nType)
        {
            case EAT_Advertisement when IsInvitation(row):
                Share();
                break;
            case EAT_Jiuyan:
                JoinJiuyan();
                break;
            case EAT_Celebrat:
                JoinMainCityEvent();
                break;
            case EAT_URL:
                break;
            default:
                UIManager.Instance().ShowUIByActivity(m_nActivityId);
                break;
        }
    }

    public void OnCaptureCamera(string strKey, string strPath)
    {
        if (strKey == capture_key && m_kShareObj != null)
        {
            m_kShareObj.SetShareBtns(UT_CaptureCamera.GetCaptureTexture(strKey), _pictureSize);
            m_kShareObj.SetSharePicturePath(strPath);
        }
    }

    public void JoinJiuyan()
    {
        if (CSVBanquet.Instance().GetItem(m_kActivityItem!.nParam1) is not { } banquet)
        {
            return;
        }

        int[] hours = [.. banquet.nActivityTime.Split(' ').Select(static hour => int.Parse(hour, CultureInfo.InvariantCulture))];
        if (UT_TimeSystem.ServerTimeToDate().Hour is var now && (now < hours[0] || now > hours[1]))
        {
            SYSInfoSystem.ToastKey("UI_Jiuyan_Is_Not_Open");
            return;
        }

        SendTo(CSVNPC.Instance().m_kItems.Values.FirstOrDefault(npc => npc.nActivityID == m_nActivityId));
    }

    public void JoinMainCityEvent() => SendTo(CSVNPC.Instance().GetItem(m_kActivityItem!.nParam1));

    /// <summary>The player's invitation, to be shared.</summary>
    public static bool IsInvitation(CSVActivity.Item row) => row is { nType: (int)EAT_Advertisement, nParam1: ByInvitation };

    private static void SendTo(CSVNPC.Item? npc)
    {
        if (npc is not null)
        {
            CityPlayer.SetCurConvNPCID(npc.id);
            GameGlobalData.Instance().SetFindPathState(true);
            MessageHelper.Broadcast(MessageName.MN_PlayerGoto, npc);
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_ACTIVITY_BASE);
        }
    }

    // The panel is made when it is first wanted: most channels have no sharing. It stands beside this one, over the list of tabs.
    private void Share()
    {
        m_kShareObj = m_kShareObj.OrNull()
            ?? UIManager.Instance().AddChild(Transform.Parent!.Owner, TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Share_Hide_Prefab", true, false))
                .OrNull()?.Get<UIShareHide>();
        if (m_kShareObj != null)
        {
            var code = ConstString.LanFormat("UI_MyInvite_Code", SYSActivitySystem.Instance().GetInviteCode());
            m_kShareObj.SetNormalParam("UI/Bg/word_sharebg1", true, code, "LotteryShare", PictureBelow);
            m_kShareObj.RefreshUI(OfActivity);
            m_kShareObj.ShowCode(_besideTheName);
            MessageHelper.Broadcast(MessageName.MN_CAPTURE_SCREEN,
                new UT_CaptureCameraParam(m_kShareObj.Owner, capture_range, capture_key, Captured, capture_key));
        }
    }
}
