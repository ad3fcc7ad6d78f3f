/*
 * Maps constants to sprite names, which are bare names without an atlas or folder, so the caller
 * has to pick the atlas. Endings vary between _Tex and _tex, so copy them exactly instead of
 * building them.
 */
namespace ResourcePaths;

/// <summary>Sprites of the common atlas.</summary>
public static class SpritePath
{
    public const string COMMON_BUTTON02_SPRITE = "Button02_Tex";
    public const string COMMON_BUTTON04_SPRITE = "Button04_Tex";
    public const string COMMON_BUTTONYELLOWBG03_SPRITE = "ButtonYellowBg03_Tex";
    /// <summary>
    /// Off variant of the sprite above, marked by _off before the ending.
    /// </summary>
    public const string COMMON_BUTTONYELLOWBG03_OFF_SPRITE = "ButtonYellowBg03_off_Tex";
    public const string COMMON_BUTTONYELLOWBG04_SPRITE = "ButtonYellowBg04_Tex";
    public const string COMMON_BUTTONYELLOWBG05_SPRITE = "ButtonYellowBg05_Tex";
    /// <summary>
    /// The two gift sprites each have a second constant below: this equals
    /// COMMON_BUTTON_GIFT01_SPRITE, and the next equals COMMON_BUTTON_GIFT02_SPRITE. Change both of
    /// a pair together.
    /// </summary>
    public const string COMMON_GIFT01_SPRITE = "Button_Gift01_Tex";
    public const string COMMON_GIFT02_SPRITE = "Button_Gift02_Tex";
    public const string COMMON_BUTTON_GIFT02_SPRITE = "Button_Gift02_Tex";
    public const string COMMON_BUTTON_GIFT01_SPRITE = "Button_Gift01_Tex";
    public const string COMMON_ICON_BUTTON01_SPRITE = "icon_button01_tex";
    public const string COMMON_ICON_BUTTON02_SPRITE = "icon_button02_tex";
    public const string COMMON_ICON_BUTTON04_SPRITE = "icon_button04_tex";
    public const string COMMON_ICON_BORDER01_SPRITE = "icon_border01_tex";
    public const string COMMON_LOTWEAPON_CENTER01_SPRITE = "icon_LotWeaponCenter01_Tex";
    public const string COMMON_LOTWEAPON_SPRITE = "icon_LotWeaponOpen_Tex";
    public const string COMMON_MAIL02_SPRITE = "icon_Mail02_Tex";
    public const string COMMON_MAIL01_SPRITE = "icon_Mail01_Tex";
}
