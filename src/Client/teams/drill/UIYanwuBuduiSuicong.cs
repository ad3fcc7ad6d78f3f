using Engine;
using Widgets;

namespace Client;

/// <summary>A follower's place in the window of the drill's troops.</summary>
public class UIYanwuBuduiSuicong : Component
{
    /// <summary>0 forward, 1 counsellor, 2 assistant, 3 maid.</summary>
    [Layout] public int GUID = -1;
    [Layout] public SceneObject m_kSuicongIconGO;
    [Layout] public SceneObject m_kBlankIconGO;
    [Layout] public UILabel m_kDescLabel1;
    [Layout] public UILabel m_kDescLabel2;
    [Layout] public SceneObject m_kLianxieSpriteGO;

    private UIPortraitByGuid kProtraitByGuid = null!;

    public void Refresh() =>
        Show(UIYanwuBudui.Instance()?.GetSelectedZhujiangSuicongInfo(GUID) ?? YanwuSuicongInfo.GenerateDefaultSuicong());

    protected override void OnCreated()
    {
        kProtraitByGuid = UICardFactory.OwnPortraitIn(m_kSuicongIconGO);
        Show(YanwuSuicongInfo.GenerateDefaultSuicong());
    }

    private void Show(YanwuSuicongInfo follower)
    {
        m_kBlankIconGO.SetActive(!follower.IsValid);
        kProtraitByGuid.Owner.SetActive(follower.IsValid);
        if (follower.IsValid)
        {
            kProtraitByGuid.SetCard(follower.CsvId, 0, 0);
        }

        m_kDescLabel1.text = follower.ZengqiangDesc;
        m_kDescLabel2.text = follower.LianxieDesc;
        m_kLianxieSpriteGO.SetActive(follower.IsLianxie);
        m_kDescLabel2.Owner.SetActive(follower.IsLianxie);
    }
}
