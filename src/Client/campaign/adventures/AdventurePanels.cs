using Engine;
using Shared;
using Widgets;

namespace Client;

public enum AdventureMsgType
{
    AMT_MESSAGE = 0,
    AMT_PLAYER_REWARD = 1,
}

public enum FindRewardType
{
    FRT_FIRST = 0,
    FRT_NEXT = 1,
}

/// <summary>A page of the adventure window. When it is done it hides and hands back to the window.</summary>
public abstract class AdventurePanel : Component
{
    [Layout] public UIAdventure m_kRoot;

    public abstract void Run();

    public void Exit()
    {
        Owner.SetActive(false);
        HandBack();
    }

    public virtual void OnClick() => Exit();

    protected virtual void HandBack() => m_kRoot.ShowAdventureReturn();

    protected string RewardLine(int step) => SYSAdventureSystem.GetShowRewardDesc(m_kRoot.Row.id, step + 1);
}

/// <summary>The opening words, and at the end of a big adventure its sum.</summary>
public class UIAdventureMsg : AdventurePanel
{
    [Layout] public UILabel m_kTitle;
    [Layout] public UILabel m_kMsg;

    public AdventureMsgType m_eAMT;

    public override void Run()
    {
        m_kTitle.text = m_kRoot.Row.strTitle;
        m_kMsg.text = m_eAMT == AdventureMsgType.AMT_MESSAGE ? m_kRoot.Row.strText : Sum();
        Owner.SetActive(true);
    }

    public void RunOnMessage()
    {
        m_eAMT = AdventureMsgType.AMT_MESSAGE;
        Run();
    }

    public void RunOnReward()
    {
        m_eAMT = AdventureMsgType.AMT_PLAYER_REWARD;
        Run();
        if (!m_kRoot.IsBig)
        {
            Exit();
        }
    }

    protected override void HandBack() => m_kRoot.ShowMsgReturned(m_eAMT);

    private string Sum()
    {
        var counts = Count(AdventureResult.AR_REWARD, "RewardCount")
            + Count(AdventureResult.AR_NOM_NOT_REWARD, "NominationCount");
        return counts == "" ? ConstString.Lan("WhatAPity")
            : ConstString.LanFormat("MsgTextFormat", ConstString.Lan("MasterStrong"), ConstString.Lan("GetInTotal")) + counts;
    }

    private string Count(AdventureResult result, string key) =>
        m_kRoot.Codes.Count(code => code == (int)result) is > 0 and var count ? $"{count}{ConstString.Lan(key)}" : "";
}

/// <summary>An adventure of one picture.</summary>
public class UIAdventureMedium : AdventurePanel
{
    [Layout] public UILabel m_kTitle;
    [Layout] public UILabel m_kText;
    [Layout] public UILabel m_kReward;
    [Layout] public UIPicture m_kBg;

    public override void Run()
    {
        var row = CSVAdventureMedium.Instance().GetItem(m_kRoot.Row.nSizeID)!;
        (m_kTitle.text, m_kText.text, m_kReward.text) = (m_kRoot.Row.strTitle, row.strMsgText, RewardLine(0));
        if (row.strSprite != "")
        {
            RenderUtility.LoadUITextureColoredORDefult(m_kBg, row.strSprite, "UI/Bg/Transparent", true);
        }

        m_kReward.Owner.SetActive(m_kReward.text != "");
        Owner.SetActive(true);
    }
}

/// <summary>An adventure that arrives as a letter.</summary>
public class UIAdventureSmall : AdventurePanel
{
    [Layout] public UILabel m_kTitle;
    [Layout] public UILabel m_kText;
    [Layout] public UILabel m_kSenderName;
    [Layout] public UILabel m_kReward;
    [Layout] public UIPicture m_kTextureMain;
    [Layout] public SceneObject mRewardRoot;

    public override void Run()
    {
        var row = CSVAdventureSmall.Instance().GetItem(m_kRoot.Row.nSizeID)!;
        m_kTitle.text = PlayerData.Instance().GetPlayerName() + ConstString.Lan("Adventure_Greeting");
        (m_kSenderName.text, m_kText.text, m_kReward.text) = (row.strSenderName, row.strMsgText, RewardLine(0));
        RenderUtility.LoadUITextureColoredORDefult(m_kTextureMain, row.strSprite, "Character/Card/swho", true);
        mRewardRoot.SetActive(m_kReward.text != "");
        Owner.SetActive(true);
    }
}

/// <summary>What the player won in a big adventure, one thing for each tap.</summary>
public class UIAdventureReward : AdventurePanel
{
    [Layout] public UILabel m_kRewardText;

    public int m_nCurIndex;

    public override void Run() => Show(FindRewardType.FRT_FIRST);

    public override void OnClick() => Show(FindRewardType.FRT_NEXT);

    protected override void HandBack() => m_kRoot.RewardReturned();

    private void Show(FindRewardType which)
    {
        var from = which == FindRewardType.FRT_FIRST ? 0 : m_nCurIndex + 1;
        m_nCurIndex = m_kRoot.IsBig ? m_kRoot.Codes.IndexOf((int)AdventureResult.AR_REWARD, from) : -1;
        if (m_nCurIndex < 0)
        {
            Exit();
            return;
        }

        m_kRewardText.text = RewardLine(m_nCurIndex);
        Owner.SetActive(true);
        MotorTools.ReplayAnimation(m_kRewardText.Owner);
    }
}
