using Engine;
using Widgets;

namespace Client;

/// <summary>A language to choose on the settings screen.</summary>
public class UILanguageItem : Component
{
    [Layout] public UISprite m_kSpriteChosen;
    [Layout] public UILabel m_kLabName;

    private ELanguage _language;

    public void SetData(ELanguage language)
    {
        _language = language;
        m_kLabName.text = Game.LanguageName(language);
        UIConfig.Tick(m_kSpriteChosen, language == Game.Instance()!.Language);
    }

    public void OnClick()
    {
        var game = Game.Instance()!;
        if (_language != game.Language)
        {
            var question = ConstString.LanFormat("UI_Config_AskLanguage", Game.LanguageName(_language));
            UIManager.Instance().AddDepth(Owner.GetAbove<UIConfig>()!.Owner,
                UIManager.Instance().ShowConfirmAskUI(question, () => game.RestartIn(_language), null));
        }
    }
}
