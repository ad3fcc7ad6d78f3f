using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The controls: who leads, follows and carries what, and how the troops are saved.</summary>
public partial class UIYanwuBudui
{
    // By slot: the role, and by which bonus its candidates are sorted.
    private static readonly (ETroopRoles Role, ESortType Sort)[] _followers =
    [
        (ETroopRoles.TR_Forward, ESortType.ST_AbiWuli), (ETroopRoles.TR_Counsellor, ESortType.ST_AbiZhili),
        (ETroopRoles.TR_Assistant, ESortType.ST_AbiBingli), (ETroopRoles.TR_Maid, ESortType.ST_AbiMorale),
    ];

    private bool _isChanged;

    private bool CameFromFight => m_nParam1 == (int)FULLSCREENUI.UI_Kungfu_Fight;

    public void ClickZhujiang(int index)
    {
        if (index == m_nSelectedZhujiangIndex)
        {
            return;
        }

        if (m_kBuduiInfo[index].ZhuJiangCsvId == INVALID_CARD_CSV_ID)
        {
            SelectZhujiang(index);
            return;
        }

        m_nSelectedZhujiangIndex = index;
        ShowAll();
    }

    /// <summary>Another commander begins without followers and weapon.</summary>
    public void SelectZhujiang(int index)
    {
        if (IsLocked(index))
        {
            return;
        }

        var candidates = Troops.GetAllIdleWujiangSortedCsvIds(m_kBuduiInfo, ESortType.ST_AbiZhanli, true, false, 0);
        Choose(ESimpleCardSelectTargetType.Zhujiang, candidates, card =>
        {
            m_kBuduiInfo[index] = YanwuTroopInfo.Of(card, Troops.GetTrainingGeneralTechId(card));
            m_nSelectedZhujiangIndex = card == INVALID_CARD_CSV_ID ? m_nSelectedZhujiangIndex : index;
            ShowAll();
        });
    }

    public void ClickSuicong(int index)
    {
        m_nSelectedSuicongIndex = index;
        if (Selected is not { } troop)
        {
            return;
        }

        var (role, sort) = Slot(index);
        var candidates = Troops.GetAllIdleWujiangSortedCsvIds(m_kBuduiInfo, sort, false, role == ETroopRoles.TR_Maid,
            m_nSelectedZhujiangIndex);
        Choose(ESimpleCardSelectTargetType.Suicong, candidates, card =>
        {
            troop.SuicongList[index] = new(card, troop.ZhuJiangCsvId, role);
            ShowFollowers();
            ShowBigCard();
        });
    }

    /// <summary>Choosing the weapon that the troop carries takes it off.</summary>
    public void ClickWeapon()
    {
        if (Selected is not { } troop || Windows.ShowSelectWeaponUI()?.Get<UIWeaponList>() is not { } picker)
        {
            return;
        }

        var carried = troop.WeaponCsvId;
        picker.SetUiType(UIWeaponList.WeaponListType.NeedCurrent);
        picker.SetWeaponList([.. Troops.GetAllIdleWeaponCsvIds(m_kBuduiInfo).Select(Lent).OfType<MagicWeapon>()], "");
        picker.Owner.SetActive(true);
        if (Lent(carried) is { } current)
        {
            picker.SetCurrentWeapon(current);
        }

        picker.m_eventOnWeaponSelect += chosen =>
        {
            if (chosen is not [var weapon])
            {
                DebugEx.LogWarning("Should not go here!");
                return;
            }

            _isChanged = true;
            troop.WeaponCsvId = weapon == carried ? INVALID_WEAPON_CSV_ID : weapon;
            ShowWeapon();
            ShowBigCard();
        };
    }

    public void OnClickCardDetailBtn()
    {
        if (HasCommander())
        {
            Windows.ShowKungfuCardTip(SelectedCommander, false);
        }
    }

    /// <summary>Saves and goes on to the formation, from which the player comes back here.</summary>
    public void OnClickBuzhenBtn() => SaveBuduiInfo(() =>
    {
        Kungfu.SetShowUIKungfuFight(CameFromFight);
        Troops.m_nEnterBuduiUIParam = m_nParam1;
        SYSYanwuBuzhen.Instance().m_bFirstEnterBuzhen = false;
        SYSYanwuBuzhen.Instance().OpenBuzhen(YanwuBuzhenMode.AwayFighting);
    });

    public void OnClickSaveBtn()
    {
        if (!Kungfu.GetOpenFlag())
        {
            Windows.CloseUI(FULLSCREENUI.UI_Kungfu_Budui);
        }
        else if (!HasCommander())
        {
            // HasCommander has told the player.
        }
        else if (Troops.GetAllIdleWujiangCsvIds(m_kBuduiInfo, false).Count > 0)
        {
            AskAndSave("UI_ExistIdleWujiang");
        }
        else if (Troops.GetAllIdleWeaponCsvIds(m_kBuduiInfo).Count > 0)
        {
            AskAndSave("UI_ExistIdleWeapon");
        }
        else
        {
            SYSYanwuBuzhen.Instance().RequestCheckSkillConfig(configured =>
            {
                if (configured)
                {
                    ConfirmSave();
                }
                else
                {
                    AskAndSave("UI_NotSetSkillConfig");
                }
            });
        }
    }

    /// <summary>Leaves without saving.</summary>
    public void OnTitleReturn()
    {
        if (_isChanged)
        {
            Windows.AskBeforeLoss(ConstString.Lan("Drill_LeaveUnsaved", true), Leave, null);
        }
        else
        {
            Leave();
        }
    }

    private static (ETroopRoles Role, ESortType Sort) Slot(int index)
    {
        if (index >= 0 && index < _followers.Length)
        {
            return _followers[index];
        }

        DebugEx.LogError("Should not go here!");
        return (ETroopRoles.TR_Forward, ESortType.ST_AbiZhanli);
    }

    private static void Leave()
    {
        Windows.CloseUI(FULLSCREENUI.UI_Kungfu_Budui);
        if (!Windows.IsUIOpened(FULLSCREENUI.UI_Kungfu_Lobby))
        {
            Windows.ShowUI(FULLSCREENUI.UI_Kungfu_Lobby, 0, 0);
        }
    }

    private void BindControls()
    {
        for (var slot = 0; slot < MAX_TROOP_COUNT; slot++)
        {
            var index = slot;
            UIEventListener.Get(m_lZhujiangIconGO[slot]).onClick += _ => ClickZhujiang(index);
            UIEventListener.Get(m_lChangeZhujiangBtn[slot]).onClick += _ => SelectZhujiang(index);
        }

        foreach (var (slot, button) in m_lChangSuicongBtn.Index())
        {
            UIEventListener.Get(button).onClick += _ => ClickSuicong(slot);
        }

        UIEventListener.Get(m_kBuzhenBtn).onClick += _ => OnClickBuzhenBtn();
        UIEventListener.Get(m_kCardDetailBtn).onClick += _ => OnClickCardDetailBtn();
        UIEventListener.Get(m_kChangeWeaponGO).onClick += _ => ClickWeapon();
        UIEventListener.Get(m_kSaveBtn).onClick += _ => OnClickSaveBtn();
    }

    private void Choose(ESimpleCardSelectTargetType place, List<int> candidates, Action<int> take)
    {
        if (Windows.ShowSimpleSelectCardUI(Owner)?.Get<UISimpleCardSelect>() is not { } picker)
        {
            return;
        }

        picker.SetParams(candidates, ESelectMode.SM_Single, place, true, null, false);
        picker.m_eventOnCardSelect += chosen =>
        {
            if (chosen is [var card])
            {
                _isChanged = true;
                take(card);
            }
            else
            {
                DebugEx.LogWarning("Shold not go here!");
            }
        };
    }

    /// <summary>False after a message that there is none.</summary>
    private bool HasCommander()
    {
        if (SelectedCommander == INVALID_CARD_CSV_ID)
        {
            Windows.ShowMessageUI(ConstString.Lan("UI_InvalidTroopSetting", true), MessageBoxType.Normal);
        }

        return SelectedCommander != INVALID_CARD_CSV_ID;
    }

    private void AskAndSave(string question) => Windows.ShowConfirmAskUI(ConstString.Lan(question, true), ConfirmSave, null);

    private void ConfirmSave()
    {
        if (SYSYanwuBuzhen.Instance().m_bFirstEnterBuzhen)
        {
            OnClickBuzhenBtn();
        }
        else
        {
            SaveBuduiInfo(Leave);
        }
    }

    // The mode's state comes for many reasons. Only one that has these troops says that they are saved.
    private void SaveBuduiInfo(Action onSaved)
    {
        if (!HasCommander())
        {
            return;
        }

        var sent = m_kBuduiInfo.Clone();
        Troops.OnReceiveSaveBuduiInfo = hasCommander =>
        {
            if (hasCommander && Troops.IsKept(sent))
            {
                Troops.OnReceiveSaveBuduiInfo = SYSYanwuBudui.OnReceiveSaveBuduiInfoDefault;

                // Otherwise the commanders' strength would be shown with their former followers.
                Troops.GetBuduiInfo();
                onSaved();
            }
        };
        Troops.RequestSaveBuduiInfo(sent);
    }
}
