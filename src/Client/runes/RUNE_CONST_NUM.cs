namespace Client;

/// <summary>Fixed numbers of the runes. The size of the bag itself is the player's own.</summary>
public enum RUNE_CONST_NUM
{
    MAX_RUNE_STAR = 5,
    MAX_RUNE_POS = 6,
    MAX_RUNE_CEILLING = 390,
    MAX_RUNE_NUM = 400,
}
