namespace Shared;

/// <summary>What each advance gives and costs. O, V, B and G stand for qualities 4, 3, 2 and 1, D for 5.</summary>
[Table]
public sealed partial class CSVCardAdvanced
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Share of the base abilities added.</summary>
        public int fDAbility;
        public int nOCardUpgSoul;
        /// <summary>Blood that taking apart a card of quality 4 adds.</summary>
        public int nCardDecBlood;
        public double fOAbility;
        public int nVCardUpgSoul;
        public double fVAbility;
        public int nBCardUpgSoul;
        public double fBAbility;
        public int nGCardUpgSoul;
        public double fGAbility;
        /// <summary>Word in front of an advanced card's name.</summary>
        public string strPrefix;
    }
}
