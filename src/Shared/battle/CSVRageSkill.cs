namespace Shared;

/// <summary>The rage skills.</summary>
[Table]
public sealed partial class CSVRageSkill
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nTarget;
        public int nRange;
        [Last(9)] public int[] arrIntParams;
        [Last(9)] public float[] arrFloatParams;
        public string strMainFX;
        [Last(1)] public int[] nMainFXType;
        /// <summary>Seconds before the effect.</summary>
        public float fFxDelayTime;
        public int nMainDisplayType;
        /// <summary>Kind of skill, as in the skill table.</summary>
        public int nMainType;
        public int nWeatherID;
    }
}
