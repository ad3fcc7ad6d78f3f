using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The shared buttons and their pictures.</summary>
public partial class UIManager
{
    private static readonly Dictionary<EButtonBgType, (string Normal, string Other)> _buttonPictures = new()
    {
        [EButtonBgType.EBBT_NormalYellow] =
            ("UI/Common/Button/ButtonYellowBg03_Tex", "UI/Common/Button/ButtonYellowBg03_off_Tex"),
        [EButtonBgType.EBBT_NormalGreen] = ("ForceBuildIn/Button03_Tex", "UI/Common/Button/Button04_Tex"),
        [EButtonBgType.EBBT_NormalRed] = ("UI/Common/Button/Button02_Tex", "ForceBuildIn/Button03_Tex"),
        [EButtonBgType.EBBT_NormalBlue] = ("UI/Common/Button/ButtonBlue_Tex", "UI/Common/Button/Button04_Tex"),
        [EButtonBgType.EBBT_RedAndGrey] = ("UI/Common/Button/Button02_Tex", "UI/Common/Button/Button04_Tex"),
        [EButtonBgType.EBBT_GiftGreen] = ("UI/Common/Button/Button_Gift02_Tex", "UI/Common/Button/Button_Gift02_Tex"),
        [EButtonBgType.EBBT_GiftYellow] = ("UI/Common/Button/Button_Gift01_Tex", "UI/Common/Button/Button_Gift01_Tex"),
        [EButtonBgType.EBBT_GuanKa] = ("UI/Common/Button/icon_button04_tex", "UI/Common/Button/icon_button04_tex"),
    };

    /// <summary>Empty for a background that doesn't exist.</summary>
    public string GetButtonTex(EButtonBgType eType, EButtonState eState) =>
        !_buttonPictures.TryGetValue(eType, out var pictures) ? ""
        : eState == EButtonState.EBS_Nomral ? pictures.Normal
        : pictures.Other;

    public void SetButtonState(UIPicture? tex, EButtonBgType eType, EButtonState eState)
    {
        if (GetButtonTex(eType, eState) is { Length: > 0 } path)
        {
            RenderUtility.LoadUITextureColored(tex, path, true);
        }
    }

    public UICommonButton? GetCommonButton(SceneObject? kParent) => LoadInto<UICommonButton>(kParent, "Prefab/UI_Button1_Prefab");
    public UICommonButton? GetCommonButton(SceneObject? kParent, Vector3 vec) => At(GetCommonButton(kParent), vec);
    public UICommonButtonIcon? GetCommonIconButton(SceneObject? kParent, Vector3 vec) =>
        At(LoadInto<UICommonButtonIcon>(kParent, "Prefab/UI_Button2_Prefab"), vec);

    private static T? At<T>(T? part, Vector3 position) where T : Component
    {
        if (part is not null)
        {
            part.Transform.LocalPosition = position;
        }

        return part;
    }
}
