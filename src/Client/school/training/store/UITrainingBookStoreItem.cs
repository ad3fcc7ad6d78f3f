using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A box of the bookshop, which shows how it changes.</summary>
public class UITrainingBookStoreItem : Component
{
    private const int BestGrade = 4;
    private const int GoodGrade = 3;
    private const int FirstGrade = 2;
    private const string Sounds = "Audio/UIAudio/Training/";

    private static readonly string[] strBoxTexture = ["", "", "copper", "silver", "gold"];
    private static readonly float[] m_fRefreshInterval = [0.1f, 0.1f, 0.15f, 0.15f, 0.2f, 0.2f, 0.25f, 0.25f, 0.3f, 0.3f];

    // Each box sounds on a channel of its own.
    private static readonly AUDIO_TYPE[] audioChannel =
        [AUDIO_TYPE.AT_Weapon, AUDIO_TYPE.AT_Guild, AUDIO_TYPE.AT_Event, AUDIO_TYPE.AT_Dispatch, AUDIO_TYPE.AT_Encourage];

    private static readonly Vector3[] vTipPos =
        [new(-0.8f, 0.5f, 0), new(0, 0.4f, 0), new(0.8f, 0.5f, 0), new(-0.9f, 0.6f, 0), new(-0.4f, 0.6f, 0)];

    [Layout] public UITrainingBookStore m_kBookStore;
    [Layout] public SceneObject m_kBtnLock;
    [Layout] public UIPicture m_kTexBtnLock;
    [Layout] public UILabel m_kLabBtnLock;
    [Layout] public SceneObject m_kLockAndChain;
    [Layout] public UIPicture m_kTexBox;
    [Layout] public UIPicture m_kTexBook;
    [Layout] public SceneObject m_kBookNum;
    [Layout] public UISprite m_kSpriteBookNum;
    [Layout] public SceneObject m_kFxOpen;
    [Layout] public SceneObject m_kFxgo;
    [Layout] public SceneObject m_kFxCome;
    [Layout] public SceneObject m_kFxBook;
    [Layout] public SceneObject m_kFxBookSmall;

    private int m_iItemIndex;
    private int m_iBookLevel;
    private int m_iPreBookLevel;
    private int m_iBookNum;
    private EStoreOperation m_iOperationIndex;
    private bool m_bPreBoxLocked;
    private CSVTrainingBookInfo.Item? csvBookItem;
    private SceneObject? m_kTip;
    private int iBoxTexIndex = FirstGrade;

    public bool m_bBoxLocked { get; private set; }

    public bool m_bAnimFinish { get; private set; } = true;

    public void SetData(int nIndex, int nBook, int nLevel, int nCount, bool bLocked, EStoreOperation eOperation, float fDelay)
    {
        HideEffects();
        (m_iPreBookLevel, m_bPreBoxLocked) = (m_iBookLevel, m_bBoxLocked);
        (m_iItemIndex, m_iBookLevel, m_iBookNum, m_bBoxLocked, m_iOperationIndex) = (nIndex, nLevel, nCount, bLocked, eOperation);
        csvBookItem = CSVTrainingBookInfo.Instance().GetItem(nBook);
        if (csvBookItem is null)
        {
            return;
        }

        StopAllRoutines();
        m_bAnimFinish = eOperation is not (EStoreOperation.Refresh or EStoreOperation.BuyAll);
        if (m_bAnimFinish)
        {
            DrawBox();
            DrawBook();
        }
        else
        {
            RunRoutine(eOperation == EStoreOperation.Refresh ? Refresh(fDelay) : Sell(fDelay));
        }
    }

    public void HideEffects() =>
        Array.ForEach([m_kFxOpen, m_kFxgo, m_kFxCome, m_kFxBook, m_kFxBookSmall], static effect => effect.SetActive(false));

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnLock).onClick = _ => m_kBookStore.OnLock(m_iItemIndex);
        UIEventListener.Get(m_kTexBook.Owner).onPress = (_, isDown) => ShowTip(isDown);
    }

    // A window that covers the shop ends a change under way, and the shop waits for its end.
    protected override void OnSwitchedOn()
    {
        if (!m_bAnimFinish)
        {
            HideEffects();
            m_kTexBox.Owner.SetActive(true);
            m_kTexBook.Owner.SetActive(true);
            DrawBox();
            DrawBook();
            Rest();
        }
    }

    private static void Show(UIPicture picture, int grade, string state) =>
        RenderUtility.LoadUITextureColored(picture, $"UI/Icon/icon_{strBoxTexture.ElementAtOrDefault(grade)}{state}_tex", true);

    /// <summary>Locked ones stand still while the others are shuffled.</summary>
    private IEnumerator Refresh(float delay)
    {
        yield return new WaitSeconds(delay);
        if (!m_bPreBoxLocked)
        {
            HideEffects();
            m_kBookNum.SetActive(false);
            PlayClip("UI_BookHide_Animation");
            yield return new WaitSeconds(0.2f);
            Show(m_kTexBox, Math.Max(FirstGrade, m_iPreBookLevel), "");
            yield return new WaitSeconds(0.4f);
            foreach (var pause in m_fRefreshInterval)
            {
                yield return new WaitSeconds(pause);
                Show(m_kTexBox, iBoxTexIndex, "");
                iBoxTexIndex = iBoxTexIndex == BestGrade ? FirstGrade : iBoxTexIndex + 1;
            }
        }
        else
        {
            yield return new WaitSeconds(2.8f);
        }

        DrawBox();
        yield return new WaitSeconds(0.2f);
        if (!m_bPreBoxLocked)
        {
            PlayClip("UI_BookShow_Animation");
        }

        DrawBook();
        yield return new WaitSeconds(0.3f);
        Rest();
    }

    /// <summary>The book flies off, and another box comes.</summary>
    private IEnumerator Sell(float delay)
    {
        yield return new WaitSeconds(delay);
        PlayClip($"UI_BookBuy_{m_iItemIndex}_Animation");
        yield return new WaitSeconds(0.5f);
        m_kLockAndChain.SetActive(false);
        m_kFxBook.SetActive(false);
        m_kFxgo.SetActive(true);
        Play("StoreVanish");
        yield return new WaitSeconds(0.5f);
        m_kFxBookSmall.SetActive(false);
        m_kTexBox.Owner.SetActive(false);
        m_kBookNum.SetActive(false);
        m_kFxCome.SetActive(true);
        Play("StoreShowUp");
        yield return new WaitSeconds(0.7f);
        m_kTexBook.Owner.SetActive(false);
        m_kTexBox.Owner.SetActive(true);
        Show(m_kTexBox, m_iBookLevel, "");
        yield return new WaitSeconds(0.32f);
        m_kFxOpen.SetActive(true);
        yield return new WaitSeconds(0.18f);
        DrawBox();
        m_kTexBook.Owner.SetActive(true);
        PlayClip("UI_BookShow_Animation");
        DrawBook();
        yield return new WaitSeconds(0.3f);
        Rest();
    }

    private void Rest()
    {
        PlayClip("UI_TrainingBookStore_Texture_book_idle0");
        m_bAnimFinish = true;
    }

    private void DrawBox()
    {
        RenderUtility.LoadUITextureColored(m_kTexBook, csvBookItem!.strIcon, true);
        Show(m_kTexBox, m_iBookLevel, m_bBoxLocked ? "" : "_open");
        m_kTexBox.color = m_bBoxLocked ? new Color(192 / 255f, 192 / 255f, 192 / 255f) : Color.White;
        RenderUtility.LoadUITextureColored(m_kTexBtnLock,
            $"UI/Common/Button/button_chain_{(m_bBoxLocked ? "down" : "up")}_tex", true);
        m_kLabBtnLock.text = ConstString.Lan(m_bBoxLocked ? "UI_TrainingBookUnlock" : "UI_TrainingBookLock");
        m_kLockAndChain.SetActive(m_bBoxLocked);
        if (m_bBoxLocked && !m_bPreBoxLocked)
        {
            Play("StoreLock");
        }
    }

    private void DrawBook()
    {
        m_kTexBook.Transform.LocalPosition = Vector3.Zero;
        m_kFxBook.SetActive(!m_bPreBoxLocked && m_iBookLevel == BestGrade);
        m_kFxBookSmall.SetActive(!m_bPreBoxLocked && m_iBookLevel == GoodGrade);
        m_kBookNum.SetActive(m_iBookNum >= 2);
        m_kSpriteBookNum.Sprite = $"A{Math.Min(m_iBookNum, 9)}";
        if (m_iOperationIndex is EStoreOperation.Refresh or EStoreOperation.BuyAll)
        {
            m_kBookNum.Get<ClipPlayer>()?.Play("UI_Trainingbook_Num");
        }
    }

    private void ShowTip(bool isDown)
    {
        if (m_kTip != null)
        {
            Scenes.Destroy(m_kTip);
            m_kTip = null;
        }

        if (isDown && csvBookItem is { } book && UIManager.Instance().ShowTip(true, false) is { } tip)
        {
            m_kTip = tip;
            tip.Transform.Position = vTipPos[m_iItemIndex];
            tip.Get<UITip>()?.SetCommonTip(SYSInfoSystem.Instance().GetBookResData(book.id));
        }
    }

    private void PlayClip(string name) => m_kTexBook.Owner.Get<ClipPlayer>()?.Play(name);

    private void Play(string sound) => AudioPlayer.Play(audioChannel[m_iItemIndex], Sounds + sound, false, 1, "");
}
