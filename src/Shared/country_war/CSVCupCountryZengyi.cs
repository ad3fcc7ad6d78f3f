namespace Shared;

/// <summary>Boosts of a raid.</summary>
[Table]
public sealed partial class CSVCupCountryZengyi
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Not 0 makes the button glow.</summary>
        public int bSpecial;
        /// <summary>Iron.</summary>
        public int costTie;
        /// <summary>Wood.</summary>
        public int costMu;
        /// <summary>In ten-thousandths.</summary>
        public int nAddRate;
        public string strDesc;
    }
}
