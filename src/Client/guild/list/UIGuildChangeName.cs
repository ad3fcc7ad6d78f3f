using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Gives the guild another name, for a price.</summary>
public class UIGuildChangeName : Component
{
    private const float InFront = -9;

    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UITextInput m_kInput;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabDefaultDesc;
    [Layout] public UILabel m_kLabPrice;

    public EChangeNameType m_eType;

    private bool IsForGuild => m_eType == EChangeNameType.ECNT_GuildName;

    public void SetData(EChangeNameType eType)
    {
        m_eType = eType;
        Owner.SetActive(true);
        m_kInput.Focused = true;
        if (IsForGuild)
        {
            m_kLabTitle.text = ConstString.Lan("UI_GuildChangeName01");
            m_kLabDefaultDesc.text = ConstString.Lan("Guild_NameHint");
            m_kLabPrice.text = $"{GuildLook.Guild.GetGuildNamePrice():N0}";
        }
    }

    protected override void OnFirstFrame()
    {
        GuildLook.Listen(m_kBtnClose, Close);
        GuildLook.Listen(m_kBtnConfirm, Ask);
        m_kInput.Submitted.Add(Ask);
    }

    private void Ask()
    {
        if (IsForGuild)
        {
            var question = UICost.Question(ConstString.Lan("WeatherToChangeName"),
                new Reward(ERewardType.RT_Money, 0, GuildLook.Guild.GetGuildNamePrice()));
            var dialog = UIManager.Instance().ShowConfirmAskUI(question, Rename, UIManager.Instance().OnCloseConfirmAskUI);
            dialog?.Get<UIMessageBoxConfirm>()?.SetDepth(InFront);
        }
    }

    private void Rename()
    {
        var name = m_kInput.value;
        if (GuildLook.Refuse(GuildLook.Guild.OnCheckName(name)))
        {
            return;
        }

        if (UICost.HasMoney(GuildLook.Guild.GetChangeNamePrice()))
        {
            GuildLook.Guild.OnReqChangeGuildName(name);
            Close();
        }
    }

    private void Close()
    {
        Owner.SetActive(false);
        m_kInput.value = "";
    }
}
