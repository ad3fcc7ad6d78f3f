namespace Shared;

[Table]
public sealed partial class CSVBattleWeather
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nLevel;
        public float fCure;
        public float fPhysics;
        public float fHand2Hand;
        public float fTuji;
        public float fYingji;
        public float fQiangji;
        public float fSheji;
        public float fGuanshe;
        public float fMagic;
        public float fSkill;
        public float fDot;
        public float fFire;
        public float fLighting;
        public float fIce;
        public float fPoision;
        public float fDantiao;
        public float fSpeed;
        public float fForce;
        public float fIntelligent;
        public float fTroops;
        public string strDesc;
    }
}
