using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A published battle, named by its id: what the lists say of it, and the way to watch it.</summary>
public class UIBattleRecordDetail : UIScriptBase
{
    [Layout] public UIBattleRecordItem m_kRecord;
    [Layout] public SceneObject m_kBtnWatch;
    [Layout] public UILabel m_kLabState;

    protected override void OnFirstFrame()
    {
        Show(null, "Record_Fetching");
        RecordCentre.Find(m_nParam1, record =>
        {
            if (this != null)
            {
                Show(record, "Record_Gone");
            }
        });
    }

    protected void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_BattleRecordDetail);

    protected void OnWatch() => RunRoutine(RecordCentre.Watch(m_nParam1));

    private void Show(PublishedRecord? record, string whenNone)
    {
        m_kRecord.Owner.SetActive(record?.battle is not null);
        m_kBtnWatch.SetActive(record?.battle is not null);
        m_kLabState.text = record?.battle is null ? ConstString.Lan(whenNone) : "";
        if (record?.battle is { } battle)
        {
            m_kRecord.SetData(record.title, battle);
        }
    }
}
