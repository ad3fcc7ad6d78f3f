namespace Shared;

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
        public float fFxDelayTime;
        public int nMainDisplayType;
        public int nMainType;
        public int nWeatherID;
    }
}
