using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;
using ResourcePaths;
using Shared;
using TVG;
using Widgets;

namespace Client;

/// <summary>Character creation: the player chooses one of six, sees him move, names him and sets out.</summary>
public partial class UICharacterSelect : Component
{
    /// <summary>Counts the texts of <see cref="UTF8String.m_kCharacterNameError"/>.</summary>
    public enum NameError
    {
        NE_Short = 0,
        NE_Long = 1,
        NE_SensitiveWord = 2,
        NE_Count = 3,
    }

    private const int Characters = 6;
    private const int Words = 3;
    private const float LowestInput = -360;

    // Over the background and under everything else.
    private const int ModelDepth = 1;
    private const string Music = "Audio/City/CreateChar";

    private static readonly Vector3 _inputPlace = new(4.6f, -264, 0);
    private static readonly Vector3 _typingPlace = new(4.6f, 263, 0);
    private static readonly Vector3 _diceOffset = new(103, 0, 0);

    [Layout] public SceneObject[] m_kBtnChar = new SceneObject[Characters];
    [Layout] public UIPicture[] m_kTexChar = new UIPicture[Characters];
    [Layout] public SceneObject m_kCharRoot;
    [Layout] public SceneObject m_kBtnCharSelectOK;
    [Layout] public SceneObject m_kBtnReturn;

    /// <summary>Takes the back key while characters come and go and that button isn't there.</summary>
    [Layout] public SceneObject m_kMoving;
    [Layout] public SceneObject m_kBtnRandomName;
    [Layout] public SceneObject m_kBtnNameInputOK;
    [Layout] public SceneObject m_kTexChooseChar;
    [Layout] public UITextInput m_kCharName;
    [Layout] public UITextInput m_kInvite;
    [Layout] public SceneObject m_kOBJInvite;
    [Layout] public SceneObject m_kCharBGGray;
    [Layout] public SceneObject m_kCharBGIcon;
    [Layout] public SceneObject m_kCharGBWords;
    [Layout] public UIPicture m_kTexCharHead;
    [Layout] public UILabel m_kLabelWord;
    [Layout] public UILabel m_kLabRole;
    [Layout] public UILabel m_kLabSayings;
    [Layout] public UIPicture m_kTexCard;
    [Layout] public UIPicture m_kTexMotto;
    [Layout] public UIPicture m_kTexFigure;
    [Layout] public SceneObject m_kFigure;
    [Layout] public UIPicture[] m_kTexWords = new UIPicture[Words];

    private readonly SceneObject?[] m_kChar = new SceneObject?[Characters];
    private int m_nCharSelected;
    private bool hideFlag;
    private string _dealtName = "";

    // From then until the next character has come there is no way back:
    // a second one would throw the buttons in again, in the middle of the next choice.
    private bool _isLeaving;

    private static ELanguage Language => Game.Instance()!.Language;

    // Names of these languages have no surname list to draw from.
    private static bool HasRandomNames => Language is not (ELanguage.ja or ELanguage.ko);

    public void LoadRes()
    {
        for (var i = 0; i < Characters; i++)
        {
            if (RenderUtility.LoadUITextureColored(m_kTexChar[i], $"UI/Players/play{i}", true))
            {
                m_kTexChar[i].TakeOwnSize();
            }

            if (m_kChar[i] == null && ResourceMgr.SyncLoadResource(ModelPath.PLAYER_MODEL[i], true, false) is { } model)
            {
                m_kChar[i] = model;
                model.Transform.SetParent(m_kCharRoot.Transform, false);
                model.Transform.LocalScale = new Vector3(240);
                model.Transform.LocalPosition = new Vector3(0, -198, 0);
                model.Transform.LocalEuler = new Vector3(0, 180, 0);
                model.SetLayerBelow(m_kCharRoot.Layer);
                UIManager.Instance().SetUICustomWidget(model, ModelDepth);
            }
        }

        for (var i = 0; i < Words; i++)
        {
            RenderUtility.LoadUITextureColored(m_kTexWords[i], $"UI/_Word/icon_CreateChar0{i + 1}_Tex", true);
        }
    }

    public void setAllCharActive(bool bActive)
    {
        for (var i = 0; i < Characters; i++)
        {
            setCharActive(i, bActive);
        }
    }

    /// <summary>The model, and with it the painted figure beside which it stands.</summary>
    public void setCharActive(int nIndex, bool bActive)
    {
        m_kChar[nIndex].OrNull()?.SetActive(bActive);
        m_kFigure.SetActive(bActive);
    }

    public void setCharBtnActive(bool bActive)
    {
        foreach (var button in m_kBtnChar)
        {
            button.SetActive(bActive);
        }
    }

    public void setFunctionBtnsActive(bool bActive)
    {
        m_kBtnReturn.SetActive(bActive);
        m_kBtnCharSelectOK.SetActive(bActive);
        m_kCharName.Owner.SetActive(bActive);
        m_kBtnRandomName.SetActive(bActive && HasRandomNames);
    }

    public void SetInvitObj(bool bFlag) =>
        m_kOBJInvite.SetActive(bFlag && UT_IniConfigSystem.Instance().GetIntValue("Audit", "HideFlag", 0) == 0
            && ELimitIndex.LI_Invit.IsOpen());

    public void setDetailSprite(int nSelectedChar)
    {
        m_kTexCharHead.Owner.SetActive(false);
        SetHeadTex(nSelectedChar);
        m_kLabRole.text = ConstString.Lan($"UI_CharCreate_Role{nSelectedChar}");
        m_kLabSayings.text = ConstString.Lan($"UI_CharCreate_Said{nSelectedChar}");
        RenderUtility.LoadUITextureColored(m_kTexCard, $"UI/Players/card{nSelectedChar}", true);
        RenderUtility.LoadUITextureColored(m_kTexMotto, $"UI/Players/motto{nSelectedChar}", true);
        RenderUtility.LoadUITextureColored(m_kTexFigure, $"UI/Players/figure{nSelectedChar}", true);
    }

    public void SetHeadTex(int nCharType)
    {
        m_kLabelWord.text = ConstString.Lan("UI_CharCreate_Desc" + nCharType.ToString(CultureInfo.InvariantCulture));
        m_kLabelWord.fontSize = Language is ELanguage.zh_CN or ELanguage.zh_TW or ELanguage.ja ? 28 : 24;
        var known = RenderUtility.LoadUITextureColored(m_kTexCharHead,
            SYSInfoSystem.Instance().GetCharBigHeadTexName(nCharType), true);
        m_kTexCharHead.Owner.SetActive(true);
        if (known)
        {
            m_kTexCharHead.TakeOwnSize();
        }
    }

    public void OnCharBtnClick(SceneObject kGo)
    {
        if (m_kBtnChar.Any(button => button.Get<ClipPlayer>() is not { } player || player.IsPlaying()))
        {
            return;
        }

        (m_nCharSelected, _isLeaving) = (Array.IndexOf(m_kBtnChar, kGo), true);
        if (HasRandomNames && m_kCharName.value == _dealtName)
        {
            // A man's name doesn't suit a woman.
            DealName();
        }

        RunRoutine(OnSelectOneChar(m_nCharSelected));
        m_kTexChooseChar.SetActive(false);
    }

    public void OnBtnReturn(SceneObject kGo)
    {
        if (_isLeaving)
        {
            return;
        }

        StopRoutines(nameof(PlayIdle));
        StopRoutines(nameof(PlayPose));
        RunRoutine(OnReSelectChar(m_nCharSelected));
    }

    public void OnBtnRandomName(SceneObject kGo) => DealName();

    /// <summary>While a dialog asks something, the model doesn't stand in front of it.</summary>
    public void HidePlayerModel()
    {
        if (UIManager.Instance().IsConfirmAskUIOpen())
        {
            hideFlag = true;
            setCharActive(m_nCharSelected, false);
        }
        else if (hideFlag)
        {
            hideFlag = false;
            setCharActive(m_nCharSelected, true);
        }
    }

    public void OnMSGCreateCharReturned(int nResult)
    {
        if (nResult == 1)
        {
            DebugEx.LogError("the name your registering is existed!");
        }
    }

    protected override void OnCreated()
    {
        LoadRes();
        LoadSounds();
    }

    protected override void OnFirstFrame()
    {
        foreach (var button in m_kBtnChar)
        {
            UIEventListener.Get(button).onClick += OnCharBtnClick;
        }

        UIEventListener.Get(m_kBtnNameInputOK).onClick += ClickCreateRole;

        // The player's own name replaces the one that was dealt.
        m_kCharName.SelectsAllOnFocus = true;
        m_kCharName.Submitted.Add(() => ClickCreateRole(m_kBtnNameInputOK));
        UIEventListener.Get(m_kBtnReturn).onClick += OnBtnReturn;
        m_kMoving.Get<UIBackKey>()!.ClosesFirst = () =>
        {
            OnBtnReturn(m_kBtnReturn);
            return true;
        };
        UIEventListener.Get(m_kBtnRandomName).onClick += OnBtnRandomName;
        setAllCharActive(false);
        setCharBtnActive(false);
        RunRoutine(BtnFlyIn());
        setFunctionBtnsActive(false);
        AudioPlayer.Play(AUDIO_TYPE.AT_SCENE_BGM, Music, true, 1, "");
        if (HasRandomNames)
        {
            DealName();
        }

        SetInvitObj(false);
    }

    protected override void OnEveryFrame()
    {
        var input = m_kCharName.Owner;
        if (input.Get<ClipPlayer>()?.IsPlaying() == true || !input.Active || input.Transform.LocalPosition.Y < LowestInput)
        {
            return;
        }

        // Above the keyboard of a phone.
        var isCovered = m_kCharName.Focused && Device.Platform is (Engine.Platform.IPhone or Engine.Platform.Android);
        input.Transform.LocalPosition = isCovered ? _typingPlace : _inputPlace;
        m_kBtnRandomName.Transform.LocalPosition = input.Transform.LocalPosition + _diceOffset;
        HidePlayerModel();
    }

    protected override void OnDestroyed() => AudioPlayer.Release(Music);

    private void DealName() => m_kCharName.value = _dealtName = SYSNameSystem.Instance().GetRandomName(m_nCharSelected);

    private IEnumerator BtnFlyIn()
    {
        yield return new WaitSeconds(1);
        charBtnFlyIn();
        m_kTexChooseChar.SetActive(true);
    }
}
