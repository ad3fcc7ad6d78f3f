using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.RuneType;

namespace Client;

/// <summary>Fighting, sweeping, passing and starting over, and the ways to other windows.</summary>
public partial class UIRuneLevel
{
    private const int RankingKind = 3;
    private const int DestinyTab = 7;
    private const float PassShows = 1.5f;
    private const string On = "ButtonChoose_Tex", Off = "ButtonNot_Tex";

    // By mode.
    private static readonly int[] _help = [68, 1047, 1059];
    private static readonly ERankType[] _rankings = [ERankType.ERT_Rune, ERankType.ERT_FierceBattle, ERankType.ERT_Kyushu];

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnFight;
    [Layout] public SceneObject m_kBtnRank;
    [Layout] public SceneObject m_kBtnRune;
    [Layout] public SceneObject m_kBtnWeapon;
    [Layout] public SceneObject m_kBtShop;
    [Layout] public SceneObject m_kBtDestiny;
    [Layout] public SceneObject m_kBtnReset;
    [Layout] public SceneObject m_kBtnGoMax;
    [Layout] public SceneObject m_kBtnRepeat;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kBtnDirectlyPass;
    [Layout] public SceneObject m_kBtnDespose;
    [Layout] public UISprite m_kSpriteDes;

    /// <summary>From the request to the end of its show; nothing is redrawn meanwhile.</summary>
    private bool m_bIsPlayingAutoFightAnimation;

    private bool _hasPassed;

    /// <summary>Lies over everything while a level is passed without a fight.</summary>
    private SceneObject? _show;

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    private void ListenToButtons()
    {
        Listen(m_kBtnClose, OnClose);
        Listen(m_kBtnFight, OnFight);
        Listen(m_kBtnRepeat, OnRepeat);
        Listen(m_kBtnReset, OnReset);
        Listen(m_kBtnDirectlyPass, OnDirectlyPass);
        Listen(m_kBtnGoMax, _ => GoToCurrent(true));
        Listen(m_kBtnDespose, _ =>
        {
            Hub.SetDecomposeFlag(!Hub.GetDecomposeFlag(ERewardType.RT_Rune, FULLSCREENUI.UI_RuneLevel), ERewardType.RT_Rune,
                FULLSCREENUI.UI_RuneLevel);
            ShowDecomposeFlag();
        });
        Listen(m_kBtnRank, _ =>
            InFront(Windows.ShowUI(FULLSCREENUI.UI_Ranking, false, (int)_rankings[(int)Road.m_Type], RankingKind, null, null)));
        Listen(m_kBtnHelp, _ => InFront(Windows.ShowUI(FULLSCREENUI.UI_HELP, false, _help[(int)Road.m_Type], 0, null, null)));
        Listen(m_kBtnRune, _ => OpenRuneUI());
        Listen(m_kBtnWeapon, OnWeapons);
        Listen(m_kBtShop, _ => Windows.ShowUI(FULLSCREENUI.UI_SMarket, (int)EMarket.Road, 0));
        Listen(m_kBtDestiny, OnDestiny);
        Listen(m_kHundredBt.Owner, _ => Choose(Hundred));
        Listen(m_kFierceBattleBt.Owner, _ => Choose(FierceBattle));
        Listen(m_kKyushuBt.Owner, _ => Choose(Kyushu));

        static void Listen(SceneObject button, TouchListener.VoidDelegate act) => UIEventListener.Get(button).onClick = act;
    }

    private void InFront(SceneObject? window)
    {
        window?.Transform.LocalPosition = default;
        Windows.AddDepth(Owner, window);
    }

    private void OnFight(SceneObject? go)
    {
        var level = GetCurIndex();
        if (level >= Road.m_nMaxRuneLevelCount)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Level24");
        }
        else if (m_kLevelInfo is null || Settings is null || Settings.nFailCount - m_kLevelInfo.iFailCount <= 0)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Level15");
        }
        else if ((Road.m_Type != Hundred || Runes.CheckCeiling()) && (Road.m_Type != Kyushu || Road.CheckZhanli(level))
            && !SYSBuzhen.Instance().AsksBeforeOther(() => OnFight(go)))
        {
            Road.OnReqGetRuneTarget(level);
        }
    }

    private string CheckRepeat() => m_kLevelInfo is not { } state || Settings is not { } settings ? "data empty"
        : state.iMaxLevel - settings.nOffset >= state.iCurLevel ? ""
        : Road.m_Type == Hundred ? ConstString.LanFormat("UI_Rune_Level11", settings.nOffset)
        : ConstString.Lan("UI_Rune_Level32");

    private void OnRepeat(SceneObject? go)
    {
        if (CheckRepeat() is { Length: > 0 } refusal)
        {
            SYSInfoSystem.Toast(refusal);
        }
        else if (Road.m_Type != Hundred || Runes.CheckCeiling())
        {
            Windows.ShowConfirmAskUI(
                ConstString.LanFormat("Rune_AskSweep", RuneRoad.SweepEnd(m_kLevelInfo!.iMaxLevel, Settings!)),
                Road.OnReqRepeatRuneLevel, null);
        }
    }

    private void OnReset(SceneObject? go)
    {
        if (m_kLevelInfo is not { } state || Settings is not { } settings)
        {
            return;
        }

        var price = RuneRoad.ResetPrice(state.iResetCount, settings);
        if (state.iCurLevel == 0 && state.iFailCount < settings.nFailCount)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Level10");
        }
        else if (state.iResetCount >= settings.nMaxResetCount)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Level13");
        }
        else if (Hub.CheckResource(price, ERewardType.RT_Money, 0).Length > 0)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Rune_Level17", price));
        }
        else
        {
            Windows.ShowConfirmAskUI(price == 0
                    ? ConstString.Lan("UI_Rune_Level03_Free")
                    : ConstString.LanFormat(Road.m_Type == Hundred ? "UI_Rune_Level03" : "UI_Rune_Level33", price),
                Road.OnReqResetRuneLevel, null);
        }
    }

    private void OnDirectlyPass(SceneObject? go)
    {
        var level = GetCurIndex();
        if (Road.m_Type == Kyushu && !Road.CheckZhanli(level))
        {
            return;
        }

        if (level >= Road.m_nMaxRuneLevelCount)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Level24");
        }
        else if (Road.GetDirectlyPassLeftCount() <= 0)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Level_Directly_Pass_Count_Not_Enough");
        }
        else if (Road.m_Type != Hundred || Runes.CheckCeiling())
        {
            Windows.ShowConfirmAskUI(ConstString.Lan("UI_Rune_Level28"), () =>
            {
                Road.OnReqDirectlyPass();
                m_bIsPlayingAutoFightAnimation = true;
            }, null);
        }
    }

    private void ShowDecomposeFlag() =>
        m_kSpriteDes.Sprite = Hub.GetDecomposeFlag(ERewardType.RT_Rune, FULLSCREENUI.UI_RuneLevel) ? On : Off;

    private void OnWeapons(SceneObject? go)
    {
        if (SYSMagicWeapon.Instance().GetMagicWeaponList().Count > 0)
        {
            Windows.ShowUI(FULLSCREENUI.UI_Weapon, 0, 0);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Weapon_NoWeapon");
        }
    }

    private void OnDestiny(SceneObject? go)
    {
        var cards = SYSBuduiSystem.Instance().CheckTroopdestiny();
        if (cards.Count > 0)
        {
            Windows.OpenCardOperationUI(cards, DestinyTab);
        }
        else
        {
            SYSInfoSystem.ToastKey("UI_Rune_Level_Destiny");
        }
    }

    private void OnClose(SceneObject? go)
    {
        Windows.CloseUI(FULLSCREENUI.UI_RuneLevel);
        var last = (FULLSCREENUI)Road.GetLastEnterUI();
        if ((int)last != -1 && (last != FULLSCREENUI.UI_Play_Daily || !Windows.IsUIOpened(last)))
        {
            Windows.ShowUI(last, 0, 0);
        }

        Road.SetLastEnterUI(-1);
    }

    // A state without a result before it means that the pass was refused: then the window must not stay as it is.
    private void OnStateChanged()
    {
        m_bIsPlayingAutoFightAnimation &= _hasPassed;
        MoveOn();
    }

    // The road follows the player.
    private void MoveOn()
    {
        var before = GetCurIndex();
        RefreshUI(false);
        if (GetCurIndex() != before)
        {
            GoToCurrent(false);
        }
    }

    private void OnPassed(List<RepeatBattleResult> results)
    {
        if (results is not [var first, .. var others])
        {
            return;
        }

        first.resources = [.. first.resources ?? [], .. others.FirstOrDefault()?.resources ?? []];
        (m_bIsPlayingAutoFightAnimation, _hasPassed) = (true, true);
        RunRoutine(ShowPass(first));
    }

    private IEnumerator ShowPass(RepeatBattleResult result)
    {
        var passed = ConstString.LanFormat("UI_Rune_Level05", GetCurIndex() + 1);
        _show = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_Auto_Fight_Animation", true, false);
        Windows.AddDepth(Owner, _show);
        yield return new WaitSeconds(PassShows);
        EndPassShow();
        MoveOn();
        ShowResults(SYSRepeat.Instance().GetRepeatResultData([result]), ConstString.Lan("UI_Rune_Level29"), passed);
    }

    private void EndPassShow()
    {
        Scenes.Destroy(_show);
        (_show, m_bIsPlayingAutoFightAnimation, _hasPassed) = (null, false, false);
    }

    private void ShowResults(List<RepeatResultData> rows, string title, string row)
    {
        var window = Windows.ShowRepeatResult();
        Windows.AddDepth(Owner, window);
        window?.Get<UIRepeatResult>()?.SetData(rows, title, row);
    }
}
