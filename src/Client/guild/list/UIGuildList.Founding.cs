using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Founding a guild, for souls or for diamonds.</summary>
public partial class UIGuildList
{
    private const int BySouls = 1;
    private const int ByDiamonds = 2;
    private const string Chosen = "ChooseButton01_Atlas";
    private const string NotChosen = "ChooseButton02_Atlas";

    [Layout] public SceneObject m_kGoCreateGuild;
    [Layout] public SceneObject m_kCreatePanel;
    [Layout] public SceneObject m_kCreateGuild;
    [Layout] public SceneObject m_kClose2;
    [Layout] public SceneObject m_kUseSoul;
    [Layout] public SceneObject m_kUseDiamond;
    [Layout] public UISprite spriteL;
    [Layout] public UISprite spriteR;
    [Layout] public UILabel m_kNeedSoul;
    [Layout] public UILabel m_kNeedDiamond;
    [Layout] public UITextInput m_kGuildName;

    public int nCreateType = BySouls;

    private void ListenToFounding()
    {
        GuildLook.Listen(m_kGoCreateGuild, Found);
        GuildLook.Listen(m_kCreateGuild, Found);
        m_kGuildName.Submitted.Add(Found);
        GuildLook.Listen(m_kClose2, () => m_kCreatePanel.SetActive(false));
        GuildLook.Listen(m_kUseSoul, () => PayWith(BySouls));
        GuildLook.Listen(m_kUseDiamond, () => PayWith(ByDiamonds));
    }

    private void PayWith(int currency)
    {
        nCreateType = currency;
        (spriteL.Sprite, spriteR.Sprite) = currency == BySouls ? (Chosen, NotChosen) : (NotChosen, Chosen);
    }

    private void Found()
    {
        if (!m_kCreatePanel.Active)
        {
            m_kCreatePanel.SetActive(true);
            m_kGuildName.Focused = true;
            return;
        }

        var name = m_kGuildName.value;
        var cost = CSVGuildCreateCost.Instance().GetItem(nCreateType)!;
        var price = new Reward((ERewardType)cost.nCostType, 0, cost.nCostCount);
        if (!UICost.Suffices(price, GuildLook.Guild.CheckCreateCondition(nCreateType))
            || GuildLook.Refuse(GuildLook.Guild.OnCheckName(name)))
        {
            return;
        }

        GuildLook.Ask(UICost.Question(ConstString.LanFormat("UI_Guild_Msg_CreateConfirm", name), price), () =>
        {
            GuildLook.Guild.OnReqCreateGuild(name, nCreateType);
            m_kCreatePanel.SetActive(false);
        });
    }

    private void AskToEnter() => UIManager.Instance().ShowConfirmAskUI(
        ConstString.Lan("UI_Guild_Msg_EnterConfirm"), static () => GuildLook.Guild.EnterGuildScene(false), OnReturn);
}
