using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A day on which the returning player's visit brings his friend a letter.</summary>
public class UIPlayerReturnLoginRewardItem : Component
{
    [Layout] public UILabel m_kLabTitle;
    [Layout] public SceneObject m_kObjArrow;
    [Layout] public SceneObject m_kObjSent;
    [Layout(Optional = true)] public string m_kRewardFx = "Fx/UI/OldPlayer/OBJ_FX";

    public SceneObject? kFx;
    public PlayerReturnItem? m_returnItem;

    public void SetData(int nDayIndex, int nLoginDays, bool bLast)
    {
        var isReached = nLoginDays >= nDayIndex + 1;
        m_kObjArrow.SetActive(!bLast);
        m_kObjSent.SetActive(isReached);
        kFx.OrNull()?.SetActive(isReached);
        m_kLabTitle.text = ConstString.LanFormat("UI_PLAYER_RETURN_DAILY_REWARD", nDayIndex + 1);
        foreach (var label in m_kObjSent.GetAllBelow<UILabel>(true).Take(isReached ? 1 : 0))
        {
            label.text = ConstString.Lan("UI_PLAYER_RETURN_REWARD_SENT");
        }
    }

    public void SetActive(bool bActive) => Owner.SetActive(bActive);

    protected override void OnCreated()
    {
        kFx = UIEffects.Add(Owner, m_kRewardFx, UIEffects.InFront);
        kFx.OrNull()?.SetActive(false);
    }
}
