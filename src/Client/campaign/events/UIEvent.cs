using System.Collections;
using Engine;
using Shared;

namespace Client;

/// <summary>Tells an event that a general has met, page by page.</summary>
public class UIEvent : UIScriptBase
{
    [Layout] public UIAdventureDia m_kPanelDia;
    [Layout] public UIAdventureMail m_kPanelMail;
    [Layout] public UIAdventurePic m_kPanelPic;

    private int _guid = SYSCardSystem.INVALID_GUID;
    private string m_strEventTitle = "";
    private bool bBigEvent;
    private string m_strSoundName = "";
    private float m_fSoundDelay;
    private List<string> m_kListParam = [];
    private int m_nResultFlag = Answers;

    private static int Answers => PlayerData.Changes(DataTypeIndex.DTI_DispatchCompleteEvent);

    /// <summary>Words for the texts; the first page takes them as it starts.</summary>
    public void SetParams(List<string> strParams) => m_kListParam = strParams;

    public void SetAdventureInfo(int nId)
    {
        if (CSVEvent.Instance().GetItem(nId) is not { } row)
        {
            DebugEx.LogError($"Event id error = {nId}");
            return;
        }

        bBigEvent = row.nPostEvent != 0;
        StartEventShow(row.nSuccessShowID);
        m_strEventTitle = row.name;
    }

    public void SetDispatchGuid(int nId) => _guid = nId;

    public void StartEventShow(int id)
    {
        foreach (var page in new EventPage[] { m_kPanelDia, m_kPanelMail, m_kPanelPic })
        {
            page.Owner.SetActive(false);
        }

        if (CSVEventShow.Instance().GetItem(id) is not { } row)
        {
            DebugEx.LogError($"ShowEvent id error = {id}");
            return;
        }

        SetSoundParam(row.strSoundPath, row.fSoundDelay);
        RunRoutine(PlayEventSound());
        EventPage? shown = (EAdventureType)row.nType switch
        {
            EAdventureType.EAT_Dia => m_kPanelDia,
            EAdventureType.EAT_Mail => m_kPanelMail,
            EAdventureType.EAT_Pic => m_kPanelPic,
            _ => null,
        };
        shown?.SetData(id, m_kListParam);
        shown?.Owner.SetActive(true);
    }

    public string GetEventName() => m_strEventTitle;

    public bool GetBigEventFlag() => bBigEvent;

    public int GetDispatchGuid() => _guid;

    public void SetSoundParam(string strName, float fTime) => (m_strSoundName, m_fSoundDelay) = (strName, fTime);

    public IEnumerator PlayEventSound()
    {
        yield return new WaitSeconds(m_fSoundDelay);
        if (m_strSoundName.Length > 0)
        {
            AudioPlayer.Play(AUDIO_TYPE.AT_Event, m_strSoundName, false, 1, "");
        }

        SetSoundParam("", 0);
    }

    /// <summary>The event waits; it can be opened again from the list.</summary>
    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Event);

    protected override void OnEveryFrame()
    {
        if (Answers == m_nResultFlag)
        {
            return;
        }

        if (SysAdventureEvent.Instance().OnGetDispatchEventShow() is not { } answer)
        {
            DebugEx.LogError("SCNotifyEventShow = null");
        }
        else if (answer.event_show == 0)
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_Event);
        }
        else
        {
            m_nResultFlag = Answers;
            SetAdventureInfo((int)answer.event_show);
        }
    }
}

/// <summary>Lets a sprite fade in and out without an end.</summary>
public class UIEventBar : Component
{
    public float offset = Step;

    private const float Step = 0.02f;

    private Widgets.UISprite? m_kSprite;

    protected override void OnFirstFrame()
    {
        m_kSprite = Owner.Get<Widgets.UISprite>();
        m_kSprite.OrNull()?.Alpha = 0;
    }

    protected override void OnEveryFrame()
    {
        if (m_kSprite != null)
        {
            offset = m_kSprite.Alpha <= 0 ? Step : m_kSprite.Alpha >= 1 ? -Step : offset;
            m_kSprite.Alpha += offset;
        }
    }
}
