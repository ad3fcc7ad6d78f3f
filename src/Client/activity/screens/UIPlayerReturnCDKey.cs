using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Where a returning player names the friend who called him back, and then sees what that earns the friend.</summary>
public class UIPlayerReturnCDKey : Component
{
    [Layout] public SceneObject m_kObjCaller;
    [Layout] public SceneObject m_kObjBind;
    [Layout] public UIPicture m_kTexBg;
    [Layout] public UILabel m_kLabCallerName;
    [Layout] public UITextInput m_kInput;
    [Layout] public SceneObject m_kBtnBind;
    [Layout] public UISlider m_kSlider;
    [Layout] public UILabel m_kLabRecharge;
    [Layout] public UILabel m_kLabRechargeDesc;

    public int m_previousDirty = PlayerData.Changes(DataTypeIndex.DTI_PlayerReturn);

    private UIPlayerAvatarIcon? m_kHeadIcon;

    private static SYSPlayerReturn Returns => SYSPlayerReturn.Instance();

    /// <summary>For every place where the friend's id can be entered.</summary>
    public static void SendBind(string id)
    {
        if (int.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out var player) && player >= 1)
        {
            Returns.SendBindCaller(player);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_PLAYER_RETURN_ERROR_1");
        }
    }

    /// <summary>Tells the player once if no answer has come.</summary>
    public static void CheckBindTimeout()
    {
        if (Returns.TakeBindTimeout())
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_PLAYER_RETURN_ERROR_2"));
        }
    }

    /// <summary>The friend's name, and how near his next reward is. False while none is named.</summary>
    public static bool ShowCaller(UILabel name, UILabel about, UISlider progress, UILabel amount)
    {
        if (Returns.GetReturnInfo() is not { callerPlayerID: > 0 } info
            || CSVPlayerReturnType.Instance().GetItem(info.returnType) is not { } type)
        {
            return false;
        }

        var step = Math.Max(1, type.nRechargeStep);
        name.text = info.callerName + ConstString.Lan("UI_PLAYRE_RETURN_CALLER");
        about.text = ConstString.Lan("UI_PLAYER_RETURN_REWARD_DESC");
        foreach (var part in new Component[] { about, progress, amount })
        {
            part.Owner.SetActive(SYSActivitySystem.Instance().SellsDiamonds());
        }

        progress.value = info.costMoney % step / (float)step;
        amount.text = ConstString.LanFormat("UI_PLAYER_RETURN_COST_MONEY", info.costMoney % step, step);
        return true;
    }

    public static void ShowHead(
        PlayerReturnMsg info, ref UIPlayerAvatarIcon? icon, SceneObject parent, Vector3 place, float scale)
    {
        if (icon == null && UIManager.Instance().GetPlayerAvatarIcon(parent) is { } made)
        {
            icon = made;
            icon.Transform.LocalPosition = place;
            icon.Transform.LocalScale = new Vector3(scale, scale, 1);
        }

        var avatars = SYSPlayerAvatarIconSystem.Instance();
        icon.OrNull()?.Owner.SetActive(true);
        icon.OrNull()?.SetData(avatars.ValidSelfAvatar(info.avatarInfo)
            ? info.avatarInfo
            : avatars.GetDefultAvatar(info.callerShowCard, (int)EAvatarIconType.EAIT_CARD));
    }

    public void RefreshCallerInfo()
    {
        var isBound = ShowCaller(m_kLabCallerName, m_kLabRechargeDesc, m_kSlider, m_kLabRecharge);
        m_kObjCaller.SetActive(isBound);
        m_kObjBind.SetActive(!isBound);
        if (isBound)
        {
            ShowPlayerAvatarIcon(Returns.GetReturnInfo()!);
        }
    }

    public void ShowPlayerAvatarIcon(PlayerReturnMsg info) =>
        ShowHead(info, ref m_kHeadIcon, m_kObjCaller, new Vector3(-65, 150, 0), 0.8f);

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnBind).onClick = _ => OnSendBind();
        RenderUtility.LoadUITextureColored(m_kTexBg, "UI/Activity/PlayerReturn", true);
        RefreshCallerInfo();
    }

    protected override void OnEveryFrame()
    {
        var changes = PlayerData.Changes(DataTypeIndex.DTI_PlayerReturn);
        if (changes != m_previousDirty)
        {
            m_previousDirty = changes;
            RefreshCallerInfo();
        }

        CheckBindTimeout();
    }

    private void OnSendBind() => SendBind(m_kInput.value);
}
