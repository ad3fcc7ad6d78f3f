namespace Shared;

/// <summary>The pages of a dispatch event.</summary>
[Table]
public sealed partial class CSVEventShow
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>1 dialogue, 2 letter, 3 picture.</summary>
        public int nType;
        /// <summary>Picture of the speaker, or a card id for a letter.</summary>
        public string strNpcName;
        public string strPicName;
        /// <summary>On the map: 1 fire, 2 rain, 3 fog.</summary>
        public int nEffectType;
        public string strEventIcon;
        public string strSoundPath;
        public float fSoundDelay;
        public string strDesc;
        /// <summary>Page that follows.</summary>
        public int nShowIDs;
        /// <summary>Choices; null for none.</summary>
        public string strOption1;
        public string strOption2;
        public string strOption3;
    }
}
