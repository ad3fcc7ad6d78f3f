/*
 * Answers questions about avatars without keeping any data: textures are empty, lookups give null
 * or -1, and nothing counts as collected. Two methods work on what they are given:
 * ParseAvatarIconData converts an avatar and ValidSelfAvatar tests one.
 */
namespace Client;

/// <summary>The pictures and frames by which players show themselves.</summary>
public class SYSPlayerAvatarIconSystem : Singleton<SYSPlayerAvatarIconSystem>
{
    public static int DEFULT_FRAME_INDEX;

    public void Init()
    {
    }

    public void Clear()
    {
    }

    public bool IsCollected(int nAvatarId) => false;
    public string GetAvatarTex(int nAvatarId) => "";
    public string GetHeadEffectTex(int nAvatarId) => "";
    public string GetAvatarIconTex(int nType, int nIcon) => "";
    public int GetAvatarCsvIdByIndex(int nType, int nIndex) => -1;
    /// <summary>
    /// Copies icon, icon type and frame into a new object; the avatar must not be null.
    /// </summary>
    public UIPlayerAvatarIcon.PlayerAvatarIconData ParseAvatarIconData(velmorprotocol.SelfAvatar avatar) => new() { nIconCsvId = avatar.iAvatarIcon, nIconType = avatar.iAvatarIconType, nFrameCsvId = avatar.iAvatarFrame };
    public velmorprotocol.SelfAvatar? GetSelfAvatarData() => null;
    public velmorprotocol.SelfAvatar? GetDefultAvatar(int nIcon, int nType) => null;
    public velmorprotocol.SelfAvatar? FillSelfAvatar(int nIcon, int nType, int nFrame) => null;
    public velmorprotocol.SelfAvatar? FillSelfAvatarForPhp(string? text, int nType) => null;
    public string ParseSelfAvatarForPhp(velmorprotocol.SelfAvatar? avatar) => "";
    /// <summary>
    /// Null fails the pattern, and so does a type outside 1 to 4: 0 and 5 are refused, 1 and 4
    /// pass.
    /// </summary>
    public bool ValidSelfAvatar(velmorprotocol.SelfAvatar? avatar) => avatar is { iAvatarIconType: >= 1 and <= 4 };
    public int GetSelfAvatarDirtyFlag() => 0;
    public bool HasNotice() => false;
    public void RequestAvatarInfo() => Unfinished.Request();
}
