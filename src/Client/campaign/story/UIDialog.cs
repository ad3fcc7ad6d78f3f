using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The window in which people of the story talk.
/// Its first parameter is the extra line, or 0 for the main story.
/// </summary>
public class UIDialog : UIScriptBase
{
    [Layout] public SceneObject m_kBackGround;
    [Layout] public UIPicture m_kIcon;
    [Layout] public UIPicture m_kBackGroudIcon;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabContent;
    [Layout] public SceneObject m_kWordRootTrans;
    [Layout] public SceneObject m_kMask;
    [Layout] public SceneObject m_kCloseBt;
    [Layout] public SceneObject m_kCloseBattleBt;
    [Layout] public UIPicture m_kCloseIcon;

    public readonly List<string> conversationList = [];
    public Vector3 m_kIconPosLeft = new(-340, -175, -1);
    public Vector3 m_kIconPosRight = new(352, -191, -1);
    public Vector3 m_kWordRootPosLeft = new(-302, 0, 0);
    public Vector3 m_kWordRootPosRight = new(-70, 0, 0);

    /// <summary>The part of the page that isn't typed yet.</summary>
    public string? m_strConversation;
    public string? m_strBG;
    public int m_nCurrentTaskIndex = -1;
    public bool m_bTextAnimFinished;
    public bool m_bOnlyShowTalk;
    public int m_nStoryGuideID = -1;

    private const int ThePlayer = -1;
    private const float LetterTime = 0.051f;
    private const float WaitShowsAfter = 1.5f;
    private const float WaitEndsAfter = 3;
    private const string ColourEnd = "[-]";
    private const float TimeToRead = 6;

    /// <summary>Below the first row of cards, or below the draws.</summary>
    private static readonly Vector2 _placeAmongCards = new(0, -160), _placeAmongDraws = new(0, -263);

    private static SYSTaskSystem Story => SYSTaskSystem.Instance();

    private int CurrentId => m_nParam1 == 0 ? Story.GetCurrentTaskIndex() : Story.GetExCurrentTaskIndex(m_nParam1);

    public void ShowStoryGuide(CSVStoryGuide.Item row)
    {
        Story.ShowStoryGuide();
        (m_bOnlyShowTalk, m_nStoryGuideID) = (true, row.id);
        ShowTalk(row.speakerID, row.talkBG, row.talkInfo);
    }

    public void ShowTalk(int nSpeaker, string strBG, string strConversation)
    {
        ShowSpeaker(nSpeaker);
        if (strBG != m_strBG)
        {
            m_strBG = strBG;
            ShowBackground(strBG);
        }

        Array.ForEach([m_kLabName.Owner, m_kLabContent.Owner, m_kBackGround], static part => part.SetActive(true));

        // Pages that were skipped must not be put into the next speaker's mouth.
        conversationList.Clear();
        conversationList.AddRange(strConversation.Split('|', StringSplitOptions.RemoveEmptyEntries));
        NextPage();
    }

    public void EndCurrenTask(int id)
    {
        if (m_bOnlyShowTalk)
        {
            EndGuideTalk();
            return;
        }

        if (m_nParam1 == 0)
        {
            Story.TaskFinished(id);
        }
        else
        {
            Story.ExTaskFinished(m_nParam1, id);
        }

        if (Story.GetWaitingState())
        {
            var answer = m_nParam1 == 0 ? ProtocolType.SC_DATA_MYTASKS : ProtocolType.SC_DATA_HOLIDAY_TASKS;
            SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)answer, WaitShowsAfter, WaitEndsAfter);
        }
    }

    protected override void OnCreated()
    {
        m_kLabName.Owner.SetActive(false);
        m_kLabContent.Owner.SetActive(false);
        m_kIcon.Owner.SetActive(false);
        var isDense = Game.Instance()?.Language is ELanguage.zh_CN or ELanguage.zh_TW or ELanguage.ja;
        (m_kLabName.fontSize, m_kLabContent.fontSize) = isDense ? (35, 30) : (30, 25);
        m_kIconPosLeft.X -= UIUtility.GetDockOffsetX();
        m_kIconPosRight.X += UIUtility.GetDockOffsetX();
    }

    protected override void OnFirstFrame()
    {
        Scenes.Keep(Owner);
        m_kCloseBattleBt.SetActive(SYSServerSystem.Instance().BeConnectLan);
        RenderUtility.LoadUITextureColored(m_kCloseIcon, "UI/_Word/word_tiaoguo", true);
    }

    protected override void OnSwitchedOn() => MessageHelper.Broadcast(MessageName.MN_StoryTypeChanged, true);

    protected override void OnSwitchedOff() => MessageHelper.Broadcast(MessageName.MN_StoryTypeChanged, false);

    // A guide's talk that a change of scene cuts short would hold the story back for ever.
    protected override void OnDestroyed()
    {
        if (m_bOnlyShowTalk)
        {
            Story.OnStoryGuideFinish();
        }
    }

    protected override void OnEveryFrame()
    {
        if (!m_bOnlyShowTalk && CurrentId != m_nCurrentTaskIndex && CSVStory.Instance().GetItem(CurrentId) is { } row)
        {
            ShowTalk(row.nSpeaker, row.strBG, row.strConversation);
            m_nCurrentTaskIndex = row.id;
        }
    }

    protected void OnTap()
    {
        Story.NoMockBattleHelp();
        if (m_strConversation is null)
        {
            return;
        }

        if (!m_bTextAnimFinished)
        {
            m_kLabContent.text += m_strConversation;
            EndTyping();
        }
        else if (conversationList.Count > 0)
        {
            NextPage();
        }
        else
        {
            EndCurrenTask(CurrentId);
        }
    }

    // A step that opens a window or a battle ends the skip: what follows it is said afterwards.
    protected void OnSkip()
    {
        var id = CurrentId;
        var steps = CSVStory.Instance();
        while (!m_bOnlyShowTalk && steps.GetItem(id) is { nRewardType: 0 } step && steps.GetItem(id + 1) is { } next
            && (next.nTrigerType, next.nNextNPCID) == (step.nTrigerType, step.nNextNPCID))
        {
            EndCurrenTask(id++);
        }

        if (!m_bOnlyShowTalk && steps.GetItem(id) is { nRewardType: (int)ERewardType.RT_OpenUI, nNextNPCID: > 0 } last)
        {
            RepeatInWindow(last);
        }

        EndCurrenTask(id);
    }

    protected void OnDeveloperSkip()
    {
        DebugEx.Log("点击了");
        Story.NoMockHelp();
    }

    /// <summary>Adds a letter, or a coloured span as a whole.</summary>
    protected void TypeOn()
    {
        if (m_strConversation is not [var first, ..] rest)
        {
            EndTyping();
            return;
        }

        var end = rest.IndexOf(ColourEnd, StringComparison.Ordinal);
        var length = first != '[' ? 1 : end < 0 ? rest.Length : end + ColourEnd.Length;
        m_kLabContent.text += rest[..length];
        m_strConversation = rest[length..];
    }

    /// <summary>A player who is sent to a window can read there what he is to do in it, until he does it.</summary>
    private static void RepeatInWindow(CSVStory.Item step)
    {
        var window = (FULLSCREENUI)step.nRewardValue;
        SYSInfoSystem.Instance().AddGuideNotice(new GuideNotice
        {
            m_strTexName = step.strNPCTexName,
            m_strTitleName = CSVNPC.Instance().GetItem(step.nSpeaker)?.strName,
            m_strContent = step.strConversation.Split('|')[^1],
            m_kPlace = window == FULLSCREENUI.UI_CARD_SHOP ? _placeAmongDraws : _placeAmongCards,
            m_fStay = TimeToRead,
            m_kWhile = () => UIManager.Instance().GetStackTopUIType() is var top
                && (top == window || top is FULLSCREENUI.UI_MAIN or FULLSCREENUI.UI_Dialog),
        });
    }

    private static void Load(UIPicture picture, string? path) =>
        RenderUtility.LoadUITexture(picture, path, RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT, "UI/Bg/Transparent", true);

    private void ShowSpeaker(int speaker)
    {
        var isPlayer = speaker == ThePlayer;
        var npc = CSVNPC.Instance().GetItem(speaker);
        if (isPlayer || npc is not null)
        {
            m_kIcon.SetSize(isPlayer ? 300 : 257, isPlayer ? 300 : 291);
        }

        Load(m_kIcon, isPlayer ? PlayerData.Instance().GetPlayerTexture() : npc?.strTexture ?? "UI/Bg/Transparent");
        if (m_kIcon.Texture.OrNull() is { } figure)
        {
            // Figures are higher than their place: they lose their legs, not their shape.
            var shown = Math.Min(1, (float)m_kIcon.height * figure.Width / m_kIcon.width / figure.Height);
            m_kIcon.Cutout = new Rect(0, 1 - shown, 1, shown);
        }

        m_kIcon.Owner.SetActive(true);
        m_kLabName.text = (isPlayer ? PlayerData.Instance().GetPlayerName() : npc?.strName) + ConstString.Lan("Colon").TrimEnd();
        m_kWordRootTrans.Transform.LocalPosition = isPlayer ? m_kWordRootPosRight : m_kWordRootPosLeft;
        m_kIcon.Transform.LocalPosition = isPlayer ? m_kIconPosLeft : m_kIconPosRight;
    }

    private void ShowBackground(string path)
    {
        if (path != "")
        {
            Load(m_kBackGroudIcon, path);
            SYSInfoSystem.Instance().AdjustBackgroundImage(m_kBackGroudIcon.Owner);
        }

        m_kBackGroudIcon.Owner.SetActive(path != "");
        m_kMask.SetActive(path != "");
    }

    private void NextPage()
    {
        if (m_strConversation is ['\\', ..] || conversationList.Count == 0)
        {
            return;
        }

        (m_strConversation, m_kLabContent.text, m_bTextAnimFinished) = (conversationList[0], "", false);
        conversationList.RemoveAt(0);
        CancelCalls(nameof(TypeOn));
        CallEvery(nameof(TypeOn), LetterTime, LetterTime);
    }

    private void EndTyping()
    {
        m_bTextAnimFinished = true;
        CancelCalls(nameof(TypeOn));
    }

    private void EndGuideTalk()
    {
        m_bOnlyShowTalk = false;
        Story.OnStoryGuideFinish();
        UIManager.Instance().CloseUI(FULLSCREENUI.UI_Dialog);
        ScriptMgr.Instance().CallLuaFunction("system_story_guide", "OnTalkFinished", m_nStoryGuideID);
    }
}
