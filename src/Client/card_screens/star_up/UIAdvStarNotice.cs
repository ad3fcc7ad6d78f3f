using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Says which material is missing, with a way to where it is won.</summary>
public class UIAdvStarNotice : Component
{
    [Layout] public UILabel m_kLabNotice;
    [Layout] public SceneObject m_kBtnGo;
    [Layout] public UILabel m_kLabGo;

    private static bool IsDispatchOpen => ELimitIndex.LI_Dispatch.IsOpen();

    /// <summary>For things that dispatched generals bring home.</summary>
    public void SetNotic(string strNotice) => Show(strNotice, IsDispatchOpen ? "CardNotice_Dispatch" : null, OnGoDispatch);

    /// <summary>For a material card.</summary>
    public void SetNotic(int nMaterialID) => SetNotic(new Reward(ERewardType.RT_Card, nMaterialID, 1));

    public void SetNotic(Reward missing)
    {
        if (missing.Kind != ERewardType.RT_Card)
        {
            // Threads and stars have their sources in their tip, like everything that isn't a card.
            UICost.TellLack(missing);
            return;
        }

        var isWon = SYSChallengeSystem.Instance().GetAllMeterialCardList().Contains(missing.Parameter);
        var text = ConstString.LanFormat("CardNotice_Missing", UICost.Name(missing), missing.Count, UICost.Held(missing));
        text += isWon ? "\n" + ConstString.Lan("UI_PlayerResource_AskChallenge") : "";
        Show(text, isWon ? "CardNotice_Challenge" : null, _ =>
        {
            OnClose();
            var challenge = UIManager.Instance().ShowUI(FULLSCREENUI.UI_BOSS_CHALLENGE, 0, 0)?.Get<UIChallenge>();
            challenge?.ShowLevelPanel(SYSCardSystem.Instance().GetFinalCardByMaterial(missing.Parameter));
            challenge?.SetUICloseStyle(true);
        });
    }

    public void OnGoDispatch(SceneObject? go)
    {
        if (!IsDispatchOpen)
        {
            SYSInfoSystem.ToastKey("UI_Weapon_DispatchNotOpen");
            return;
        }

        OnClose();
        if (UIManager.Instance().IsUIOpened(FULLSCREENUI.UI_Weapon_Operation))
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_Weapon_Operation);
        }

        UIManager.Instance().ShowUI(FULLSCREENUI.UI_Dispatch, 0, 0);
    }

    public void OnClose() => Owner.SetActive(false);

    private void Show(string text, string? wayKey, TouchListener.VoidDelegate go)
    {
        Owner.SetActive(true);
        m_kLabNotice.text = text;
        m_kBtnGo.SetActive(wayKey is not null);
        m_kLabGo.text = wayKey is null ? "" : ConstString.Lan(wayKey);
        m_kBtnGo.Transform.Parent!.Owner.Get<UIGridBox>()!.Reposition();
        UIEventListener.Get(m_kBtnGo).onClick = go;
    }
}
