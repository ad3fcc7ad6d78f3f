using Engine;

namespace Client;

/// <summary>Darkens an object and brings it back, while skills are shown.</summary>
public class FadeBlackCtrl : Component
{
    public enum FadeOP { FS_NORMAL_TO_DARK, FS_DARK_TO_NORMAL, FS_LIGHTNING, FS_FIRE, FS_STRENGTHEN, FS_WEAKEN, FS_CURE, FS_BRIGHT, FS_HAOLING, FS_NONE }
}
