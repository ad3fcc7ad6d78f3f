namespace Shared;

[Table]
public sealed partial class CSVCardAdvanced
{
    public sealed partial class Item
    {
        public int id;
        public int fDAbility;
        public int nOCardUpgSoul;
        public int nCardDecBlood;
        public double fOAbility;
        public int nVCardUpgSoul;
        public double fVAbility;
        public int nBCardUpgSoul;
        public double fBAbility;
        public int nGCardUpgSoul;
        public double fGAbility;
        public string strPrefix;
    }
}
