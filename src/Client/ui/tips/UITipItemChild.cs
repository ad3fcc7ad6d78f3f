using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A place where an item is found. A tap leads there, if it is open to the player.</summary>
public class UITipItemChild : Component
{
    [Layout] public UITip m_kTip;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabDesc;
    [Layout] public UILabel m_kLabTip;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UIWidget m_kTextBg;

    private TipData? m_kData;

    private BoxCollider? m_kBoxCollider => Owner.Get<BoxCollider>();

    public void SetData(TipData data)
    {
        m_kData = data;
        m_kLabTitle.text = data.strName ?? "";
        m_kLabDesc.text = (data.nLimitSys != 0 && !((ELimitIndex)data.nLimitSys).IsOpen()
            ? SYSInfoSystem.Instance().GetSystemOpenDesc(data.nLimitSys)
                .Replace(ConstString.Lan("UI_SystemNotOpen01"), "", StringComparison.Ordinal).TrimStart().Split('\n')[0]
            : data.strDesc) ?? "";
        RenderUtility.LoadUITextureColored(m_kTexIcon, data.strIcon, true);
        m_kBoxCollider!.Enabled = data.bLimitSysOpened;
        m_kTextBg.color = data.bLimitSysOpened ? Color.White : new Color(0.5f, 0.5f, 0.5f);
        var leadsAway = data.nLimitSys == (int)ELimitIndex.LI_Guild || !UIManager.Instance().IsNoneFULLSCREENUI((int)data.uiType);
        m_kLabTip.text = !data.bLimitSysOpened ? ConstString.Lan("UI_Tip_NotOpen")
            : leadsAway ? ConstString.Lan("UI_Tip_GoCollect")
            : "";
        Owner.SetActive(true);
    }

    public void OnJumpToNextUI(SceneObject? go)
    {
        if (m_kData!.nLimitSys == (int)ELimitIndex.LI_Guild)
        {
            JumpToGuild(m_kData);
        }
        else if (!UIManager.Instance().IsNoneFULLSCREENUI((int)m_kData.uiType))
        {
            Jump(m_kData);
        }
    }

    protected override void OnFirstFrame() => UIEventListener.Get(Owner).onClick = OnJumpToNextUI;

    private void JumpToGuild(TipData source)
    {
        var (manager, guild) = (UIManager.Instance(), SYSGuild.Instance());
        m_kTip.CloseUI();
        SYSInfoSystem.Instance().AddBtnCount(EBtnClickCount.EBCC_GuildBtnCount);
        if (guild.OnGetGuildBaseInfo() is not { guild_info.id: not 0 })
        {
            manager.ShowUI(FULLSCREENUI.UI_Guild_List, 0, 0)?.Get<UIGuildList>()?.SetType(true);
        }
        else if (source.uiType == FULLSCREENUI.UI_SMarket)
        {
            manager.ShowUI(source.uiType, source.nParam1, source.nParam2);
        }
        else
        {
            if (!manager.IsNoneFULLSCREENUI((int)source.uiType))
            {
                guild.m_eGuildUI = source.uiType;
            }

            guild.EnterGuildScene(false);
        }
    }

    private void Jump(TipData source)
    {
        m_kTip.CloseUI();
        if (source.uiType == FULLSCREENUI.UI_SHOP)
        {
            SYSShopSystem.Instance().SetStoreType((EStoreType)source.nParam1);
        }

        // One that is open already would stay on its page.
        if (UIManager.Instance().GetStackTopUIType() == source.uiType)
        {
            UIManager.Instance().CloseUI(source.uiType, false);
        }

        var window = UIManager.Instance().ShowUI(source.uiType, source.nParam1, source.nParam2);
        if (source.uiType == FULLSCREENUI.UI_TUITU && source.nParam1 is 0 or 1)
        {
            window?.Get<UITuitu>()?.SetType(source.nParam1);
        }
    }
}
