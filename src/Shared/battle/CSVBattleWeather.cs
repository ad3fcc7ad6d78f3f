namespace Shared;

/// <summary>The weathers of a battle and how each changes what happens in it.</summary>
[Table]
public sealed partial class CSVBattleWeather
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>0 none, 1 rain, 2 wind, 3 fog, 4 snow.</summary>
        public int nType;
        public int nLevel;
        /// <summary>Shares added to what the columns name: 0.2 is a fifth more.</summary>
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
