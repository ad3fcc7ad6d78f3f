using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A task of a returning player.</summary>
public class UIPlayerReturnItem : Component
{
    private const float IconScale = 0.75f;
    private const int TipOfReward = 1;
    private const string None = "null";

    [Layout] public UILabel m_kLabQuest;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public SceneObject m_kBtnReward;
    [Layout] public UILabel m_kLabReward;
    [Layout] public UIPicture m_kTexBtnBg;
    [Layout] public SceneObject m_kResParent;

    public readonly List<UIResIcon> m_kResList = [];
    private PlayerReturnItem? m_returnItem;

    public void SetData(PlayerReturnItem kItem)
    {
        if (CSVPlayerReturnQuest.Instance().GetItem(kItem.csvID) is not { } row)
        {
            return;
        }

        m_returnItem = kItem;
        var isDone = kItem.count >= row.nNeedCount;
        m_kLabQuest.text =
            $"{row.nTitle}{(isDone ? "[73ff72]" : "[f64848]")} ({Math.Min(kItem.count, row.nNeedCount)}/{row.nNeedCount})";
        RenderUtility.LoadUITextureColored(m_kTexIcon, row.nIcon, true);
        m_kLabReward.text = ConstString.Lan(!isDone ? "UI_PLAYER_RETURN_REWARD_LOCKEC" : kItem.rewarded ? "Received" : "Receive");
        RenderUtility.LoadUITextureColored(
            m_kTexBtnBg,
            isDone && !kItem.rewarded ? "UI/Common/Button/ButtonYellowBg03_Tex" : "UI/Common/Button/ButtonYellowBg03_off_Tex",
            true);
        m_kTexBtnBg.Owner.SetActive(!kItem.rewarded);
        ShowRewards(row.nReward1, row.nReward2, row.nReward3);
    }

    public void SetActive(bool bActive) => Owner.SetActive(bActive);

    protected override void OnCreated() => UIEventListener.Get(m_kBtnReward).onClick = _ => OnClickRewardBtn();

    private void OnClickRewardBtn()
    {
        if (m_returnItem is { rewarded: false } item
            && item.count >= CSVPlayerReturnQuest.Instance().GetItem(item.csvID)?.nNeedCount)
        {
            SYSPlayerReturn.Instance().SendGetRewardMsg(item.csvID);
        }
    }

    private void ShowRewards(params string[] rewards)
    {
        while (m_kResList.Count < rewards.Length && UIIcons.Make(m_kResParent, IconScale) is { } icon)
        {
            m_kResList.Add(icon);
        }

        foreach (var (place, icon) in m_kResList.Index())
        {
            icon.Owner.SetActive(rewards[place] != None);
            if (rewards[place] != None)
            {
                icon.SetResData(SYSInfoSystem.Instance().FillResData(rewards[place]));
                icon.SetTip(TipOfReward, ETipPosititon.ETC_Zero);
                icon.SetEnable(true);
            }
        }

        m_kResParent.Get<UIGridBox>()?.Reposition();
    }
}
