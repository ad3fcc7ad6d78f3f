using Engine;
using Widgets;

namespace Client;

/// <summary>Moves and turns a widget as the current language needs it.</summary>
public class TransformLocalizeMgr : Component
{
    public const int SUPPORT_LANGUAGE_COUNT = 7;
    public const int _DEFAULT_LANGUAGE_INDEX = 0;

    public static readonly string[] SUPPORT_LANGUAGES =
        ["Simple Chinese", "Traditional Chinese", "Japanese", "Korean", "Thailand", "English", "Vietnam"];

    /// <summary>Each kind with the kind that must stand beside it; null for none.</summary>
    public static readonly (Type Kind, Type? Needs)[] SUPPORT_COMPONENTS_AND_DEPENDENCES =
        [(typeof(UIPicture), null), (typeof(UILabel), null), (typeof(UISprite), null), (typeof(BoxCollider), null)];

    /// <summary>The first is the default.</summary>
    [Layout(Optional = true)]
    public List<TransformData> mTransformDataList = [];

    public Component? mRelatedComp;

    public static int GetSdk2SUPPORT_LANGUAGES() => Game.Instance()?.Data?.GetCurrentLanguage(true) switch
    {
        ELanguage.zh_TW => 1,
        ELanguage.ja => 2,
        ELanguage.ko => 3,
        ELanguage.en => 5,
        ELanguage.vi => 6,
        _ => _DEFAULT_LANGUAGE_INDEX,
    };

    public void ApplyTransformInfoToTexture()
    {
        if (mRelatedComp == null || mTransformDataList.Count == 0)
        {
            return;
        }

        string language =
            SUPPORT_LANGUAGES[Game.Instance()?.GetSdk() is null ? _DEFAULT_LANGUAGE_INDEX : GetSdk2SUPPORT_LANGUAGES()];
        TransformData? data = mTransformDataList.Find(d => d.language == language);
        if (data is not { isEnabled: true })
        {
            string lack = data is null ? $"has no {language} settings" : $"has {language} settings, but has not been enabled";
            DebugEx.Log(
                $"[Transform Localization] component {mRelatedComp.GetType().Name} {lack}, now use the simple chinese settings instead");
            data = mTransformDataList[0];
        }

        Transform place = mRelatedComp.Transform;
        place.ResetLocal();
        place.LocalPosition = data.position;
        place.LocalEuler = data.rotation;
    }

    protected override void OnFirstFrame()
    {
        mRelatedComp = SUPPORT_COMPONENTS_AND_DEPENDENCES.Where(c => c.Needs is null || Part(c.Needs) != null)
            .Select(c => Part(c.Kind)).FirstOrDefault(static part => part != null);
        if (mRelatedComp == null)
        {
            DebugEx.LogError(
                $"[Transform Localization] The binded game object {Owner.Name} has no supported component, or the component's dependence component does not exist, MUST fix it!");
            return;
        }

        ApplyTransformInfoToTexture();
    }

    private Component? Part(Type kind) => Array.Find(Owner.GetAll<Component>(), kind.IsInstanceOfType);
}
