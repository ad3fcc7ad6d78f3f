using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Somebody on a raid's way who tells something.</summary>
public class UICupCountryEventTalk : Component
{
    [Layout] public UILabel m_kLabContent;
    [Layout] public UIPicture m_kTexMain;
    [Layout] public SceneObject m_kObjContiue;

    public void SetData(int nCSVId)
    {
        if (CSVCupCountryQuest.Instance().GetItem(nCSVId) is not { } quest)
        {
            return;
        }

        // Languages with long words need the wider place.
        var isWide = CardLook.Language is ELanguage.en or ELanguage.th or ELanguage.vi;
        m_kLabContent.pivot = UIWidget.Pivot.TopLeft;
        m_kLabContent.Transform.LocalPosition = new Vector3(isWide ? -305 : -250, -62, 0);
        m_kLabContent.lineWidth = isWide ? 620 : 505;
        m_kLabContent.text = quest.strTitle;
        WarUI.Show(m_kTexMain, quest.strIcon);
        Owner.SetActive(true);
    }

    public void OnContiue(SceneObject go) => SYSCupCountrySystem.Instance().OnReqFinishEvent(0);

    protected override void OnCreated() => UIEventListener.Get(m_kObjContiue).onClick = OnContiue;
}
